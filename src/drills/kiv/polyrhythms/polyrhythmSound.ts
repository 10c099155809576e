import { getRhythmAudioEngine } from "../../../audio/getRhythmAudioEngine";
import type { RhythmAudioEngine } from "../../../audio/rhythm/RhythmAudioEngine";
import { RhythmTrack } from "../../../audio/rhythm/RhythmTrack";
import type { RhythmPlayback } from "../RhythmPlayback";
import { getPolyrhythmGrid } from "./PolyrhythmGrid";
import type { PolyrhythmsState } from "./PolyrhythmsState";
import { createVoiceBars } from "./polyrhythmStaves";

/** Leaves room for the moments in which both voices and the metronome strike together. */
const volumeFactor = 0.95;

/** The audio engine with the chosen sound banks. Its volumes hold for the sessions that start from now on. */
export function getPolyrhythmEngine(state: PolyrhythmsState): RhythmAudioEngine {
  const instrument1 = { soundBank: state.instrument1, volume: state.instrument1Volume * volumeFactor };
  return getRhythmAudioEngine(true, {
    metronome: { soundBank: state.metronome, volume: state.metronomeVolume * volumeFactor },
    instrument: instrument1,
    instrument1,
    instrument2: { soundBank: state.instrument2, volume: state.instrument2Volume * volumeFactor },
  });
}

/** Also while it plays. */
export function applyVolumes({ session }: RhythmPlayback, state: PolyrhythmsState): void {
  session.setTrackVolume(RhythmTrack.Metronome, state.metronomeVolume * volumeFactor);
  session.setTrackVolume(RhythmTrack.Decomposition, state.decompositionVolume * volumeFactor);
  session.setVoiceVolumes(state.instrument1Volume * volumeFactor, state.instrument2Volume * volumeFactor);
}

/** Both voices, and the metronome on the beats of the second. */
export function addCycle({ engine, session }: RhythmPlayback, state: PolyrhythmsState): void {
  const [firstBar, secondBar] = createVoiceBars(state);
  const { decomposition, halfDecomposition } = state;
  const { unitsPerBeat } = getPolyrhythmGrid(state.firstNumber, state.secondNumber);
  const unitNanos = Math.round(secondBar.getBeatDuration(1) / unitsPerBeat);
  const step = halfDecomposition ? 2 : 1;
  const pan = engine.getTwoVoiceMetronomePan();
  const beats = secondBar.getBeatTimecodes(session.getLastAddedBarEndTimecode());
  if (decomposition) {
    for (const timecode of beats) {
      // Among the weak clicks of the decomposition, only strong ones are heard as beats.
      engine.addMetronomeStrongBeat(session, timecode, pan, RhythmTrack.Metronome);
      for (let unit = step; unit < unitsPerBeat; unit += step) {
        engine.addMetronomeDecomposition(session, timecode + unit * unitNanos, pan);
      }
    }
  } else {
    engine.addMetronomeBeats(session, beats, pan, RhythmTrack.Metronome);
  }
  engine.addTwoStaffSystemBar(session, firstBar, secondBar, { withoutMetronome: true });
}
