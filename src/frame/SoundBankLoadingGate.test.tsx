// @vitest-environment jsdom
import { act, render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { createSoundBankDownloadProgressMap } from "../core/stores/SoundBankDownloadProgress";
import { SoundBankManagerStatus } from "../core/SoundBankManagerStatus";
import { TransientStore } from "../core/stores/TransientStore";
import { SoundBankLoadingGate } from "./SoundBankLoadingGate";

test("a drill is there only while all sounds are", () => {
  render(
    <SoundBankLoadingGate>
      <main />
    </SoundBankLoadingGate>,
  );
  const show = (status: SoundBankManagerStatus, percentageEstimate = 0, lackRoom = false) => {
    const progress = createSoundBankDownloadProgressMap();
    progress.global.percentageEstimate = percentageEstimate;
    const payload = { status, progress, lackRoom };
    act(() => TransientStore.dispatch({ type: "SetSoundBankManagerStatus", payload }));
    return screen.queryByRole("main") ? "drill" : document.body.textContent;
  };
  expect(show(SoundBankManagerStatus.DownloadingCoreSoundBank, 0.579)).toBe("downloading_audio_data 57%");
  expect(show(SoundBankManagerStatus.Ready)).toBe("drill");
  expect(show(SoundBankManagerStatus.DownloadingAdditionalSoundBank)).toBe("downloading_audio_data 0%");
  expect(show(SoundBankManagerStatus.Error)).toContain("check your Internet connection");
  expect(show(SoundBankManagerStatus.Error, 0, true)).toBe("error_no_room_text");
});
