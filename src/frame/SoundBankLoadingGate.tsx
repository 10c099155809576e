import type { ReactNode } from "react";
import { useStore } from "zustand";
import { supportEmailAddress } from "../core/build";
import { SoundBankManagerStatus } from "../core/SoundBankManagerStatus";
import { TransientStore } from "../core/stores/TransientStore";
import { Spinner } from "./Spinner";
import "./SoundBankLoadingGate.css";
import { useSoundBankProgress } from "./useSoundBankProgress";
import { useTexts } from "./useTexts";

/** Shows a screen that plays sounds only while all of them are there. */
export function SoundBankLoadingGate({ children }: { children: ReactNode }) {
  const status = useStore(TransientStore, (state) => state.soundBankManagerStatus);
  if (status === SoundBankManagerStatus.Ready) return children;
  return (
    <div className="SoundBankLoadingGate">
      {status === SoundBankManagerStatus.Error ? <SoundBankError /> : <SoundBankProgress />}
    </div>
  );
}

function SoundBankProgress() {
  return <Spinner {...useSoundBankProgress()} />;
}

/** In English whatever the language, unless the disk is full. */
function SoundBankError() {
  const lackRoom = useStore(TransientStore, (state) => state.soundBanksLackRoom);
  const { getString } = useTexts();
  if (lackRoom) {
    return (
      <div className="SoundBankLoadingGate__Error" role="alert">
        {getString("error_no_room_text", "web")}
      </div>
    );
  }
  return (
    <div className="SoundBankLoadingGate__Error" role="alert">
      An error has occurred when initializing/downloading sound banks.
      <br />
      Please be sure to check your Internet connection and refresh the page.
      {supportEmailAddress && (
        <>
          <br />
          <br />
          If this situation persists, do not hesitate to&nbsp;<a href={`mailto:${supportEmailAddress}`}>contact us</a>.
        </>
      )}
    </div>
  );
}
