import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { Bar } from "../../../music/rhythm/Bar";
import { ConsecutiveBarsHelper } from "../../../music/rhythm/ConsecutiveBarsHelper";
import { MixedMeterHelper } from "../../../music/rhythm/MixedMeterHelper";
import { MixedMetersType } from "../../../music/rhythm/MixedMetersType";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import type { DrillConfig } from "../DrillConfig";
import type { Commission } from "./fillBar";

const MAXIMUM_TIME_SIGNATURE_PASSES = 20;
const { min: slowestTempo } = AppConfig[AppId.KIV].tempo;

/** The meters that may appear in the question. */
export function getUsableTimeSignatures({ config, question }: Commission): TimeSignature[] {
  const usable = config.timeSignatures?.filter(({ startingQuestion }) => startingQuestion <= question) ?? [];
  return usable.map(({ timeSignature }) => timeSignature);
}

/** An empty bar in one of the meters, with its tempo. Absent when there is no meter. */
export function chooseMeter(
  meters: readonly TimeSignature[],
  previousBar: Bar | undefined,
  commission: Commission,
): Bar | undefined {
  const { config, random } = commission;
  const canRunAway = config.mixedMetersType === MixedMetersType.Random && hasSeveralMeters(config);
  const isPlayable = (tempo: number) =>
    // The user may have set a tempo above the drill's highest.
    !canRunAway || (tempo <= Math.max(config.maxTempo, config.tempo) && tempo >= Math.min(slowestTempo, config.tempo));
  let bar: Bar | undefined;
  for (let pass = 0; pass <= MAXIMUM_TIME_SIGNATURE_PASSES && meters.length > 0; pass++) {
    bar = new Bar(meters[random(meters.length)]);
    if (previousBar) bar.setMixedMeterHelper(drawEquation(previousBar.timeSignature, bar.timeSignature, commission));
    setTempo(config, bar, previousBar);
    if (isPlayable(bar.tempo)) break;
  }
  // Behind a question that is written in advance, every tempo may be too fast or too slow.
  return bar;
}

/** The tempo of a drill is that of its first meter. */
export function setTempo(config: DrillConfig, bar: Bar, previousBar: Bar | undefined): void {
  if (previousBar) {
    ConsecutiveBarsHelper.setTempo(bar, previousBar);
    return;
  }
  const first = config.timeSignatures?.[0]?.timeSignature ?? bar.timeSignature;
  const keepsBeat = config.mixedMetersType !== MixedMetersType.EqualNoteDurations && hasSeveralMeters(config);
  bar.setTempo(
    keepsBeat ? config.tempo : ConsecutiveBarsHelper.getEqualNoteDurationTempo(bar.timeSignature, first, config.tempo),
  );
}

const hasSeveralMeters = (config: DrillConfig) => (config.timeSignatures?.length ?? 0) > 1;

/** Draws the equation that is printed above a change of meter. Without it, note values keep their durations. */
function drawEquation(from: TimeSignature, to: TimeSignature, { config, random }: Commission) {
  if (from.equals(to)) return undefined;
  const { mixedMetersType: type } = config;
  if (type === MixedMetersType.EqualBeats || (type === MixedMetersType.Random && random(2) === 0)) {
    const equation = MixedMeterHelper.getEqualBeatHelper(from, to);
    return equation.firstNoteValue.equals(equation.secondNoteValue) ? undefined : equation;
  }
  const isPrinted = config.alwaysDisplayMixedMeterHelpers && from.denominator !== to.denominator;
  return isPrinted ? MixedMeterHelper.getEqualNoteDurationHelper(from, to) : undefined;
}
