import { afterEach, beforeEach, vi } from "vitest";
import { getCurrentRhythmAudioEngine } from "../../audio/getRhythmAudioEngine";
import { AudioOutput_AudioContext } from "../../audio/mixer/AudioOutput_AudioContext";
import { stubSoundFiles } from "../../audio/mixer/audioForTests";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import type { KIVDrillType } from "../../core/KIVDrillType";
import { DrillConfig } from "../rhythm/DrillConfig";
import { parseBars, parseTimeSignature } from "../../music/rhythm/rhythmNotation";
import { ArcadeDrill } from "../ArcadeDrill";
import { getNumberOfChapters, getNumberOfDrills, getNumberOfLevels, getType } from "../classicNumbering";
import { CustomDrill } from "../custom/CustomDrill";

const app = AppId.KIV;
const oneTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

export const classicDrills = oneTo(getNumberOfLevels(app)).flatMap((level) =>
  oneTo(getNumberOfChapters(app, level)).flatMap((chapter) =>
    oneTo(getNumberOfDrills(app, level, chapter)).map((drill) => {
      const drillType = getType(app, level, chapter, drill) as KIVDrillType;
      return { app, type: DrillMode.Classic, level, chapter, drill, drillType } as const;
    }),
  ),
);

export const arcadeDrills = oneTo(ArcadeDrill.getNumberOfDrills(app)).map(
  (drill) =>
    ({ app, type: DrillMode.Arcade, drill, drillType: ArcadeDrill.getType(app, drill) as KIVDrillType }) as const,
);

/** A saved drill at tempo 60 whose questions are written in 4/4, as in "2 4 4". Two voices alternate: "2 2 | 1". */
export function customDrillOf(
  drillType: KIVDrillType,
  questions: readonly string[],
  options: Partial<DrillConfig> = {},
) {
  const config = Object.assign(DrillConfig.getDefaultConfig(drillType), { tempo: 60, numberOfQuestions: 4 }, options);
  for (const text of questions) config.addQuestion(...parseBars(text, parseTimeSignature("4/4")));
  const quickCustomDrill = new CustomDrill(app, drillType);
  quickCustomDrill.setDrillConfig(config);
  const saved = { quickCustomDrillUid: "uid", isUnsavedQuickCustomDrill: false };
  return { app, type: DrillMode.QuickCustomDrill, drillType, quickCustomDrill, ...saved } as const;
}

/** For each test of the file: a simulated clock, and an engine without a loudspeaker whose every sound is one frame. */
export function simulateClockAndSound(): void {
  beforeEach(() => {
    vi.useFakeTimers();
    // Each take at a level of its own, so that a recording tells which were played.
    stubSoundFiles((filename) => [10_000 + 100 * Number(/(\d+)\D*$/.exec(filename)?.[1] ?? 0)]);
    vi.spyOn(AudioOutput_AudioContext.prototype, "startAudio").mockImplementation(function (
      this: AudioOutput_AudioContext,
    ) {
      this["renderableAudio"].onAudioStarted();
    });
    // The pictures of achievements.
    vi.stubGlobal("fetch", async () => new Response(""));
  });
  afterEach(() => {
    // Nobody else tells the engine that it has come to rest.
    getCurrentRhythmAudioEngine()?.onAudioStopped();
    vi.useRealTimers();
  });
}
