import type { Texts } from "../../../core/texts/getTexts";
import { RhythmDrillStatus } from "../../../drills/kiv/RhythmDrillStatus";
import { AnsweredStep } from "../../../drills/kiv/tapping/imitation/AnsweredStep";
import type { ImitationRun } from "../../../drills/kiv/tapping/imitation/ImitationRun";

/** The instruction for the user at this point of an imitation. */
export function getImitationMessage({ state, playing, subStatus }: ImitationRun, { getString }: Texts): string {
  if (state.status === RhythmDrillStatus.NotStarted) return getString("drill_swipe_to_start", "drill");
  if (!playing) return "";
  if (state.status < RhythmDrillStatus.WaitingForAnswer) return getString("drill_listen", "drill");
  if (state.status === RhythmDrillStatus.WaitingForAnswer) {
    return getString(playing.attempts.hasOneFailed ? "drill_try_again" : "drill_repeat_the_rhythm", "drill");
  }
  if (subStatus === AnsweredStep.Correct) return getString("drill_correct", "drill");
  if (subStatus === AnsweredStep.KeepPracticing) return getString("drill_keep_practicing", "drill");
  return getString(state.isOver() ? "drill_or_swipe_to_finish" : "drill_or_swipe_to_next_question", "drill");
}
