import { Chord } from "../../../music/pitch/Chord";
import type { Note } from "../../../music/pitch/Note";
import { buildChord, type AskedChord } from "../questions/chordQuestion";
import { Direction } from "../Direction";
import { moveByOctaves } from "../questions/moveByOctaves";
import { playableOctaves } from "../questions/playableOctaves";
import type { PlayedQuestion } from "../questions/playedQuestion";
import type { RandomInt } from "../../../core/utils/RandomInt";

/** A chord as an instrument plays it. */
export interface VoicedChord extends AskedChord {
  /** Which of its voicings it is. */
  readonly position: number;
  /** From the bass upwards. */
  readonly notes: readonly Note[];
}

/** One that a question lets hear, with its notes in the order in which they come. */
export type HeardChord = VoicedChord & PlayedQuestion;

/** Leaves the voicing to chance, from `lowest` on in the list. */
export function drawPosition({ chord, inversion }: AskedChord, lowest: number, randomInt: RandomInt): number {
  const positions = Chord.getPositionsConstant(chord.getType())[inversion] ?? [];
  return lowest + randomInt(positions.length - lowest);
}

/** Gives nothing for a chord that cannot be written on its root. */
export function voiceChord(asked: AskedChord, position: number): VoicedChord | undefined {
  const { chord, root, inversion } = asked;
  const notes = buildChord((output) => chord.getPosition(root, inversion, position, output));
  return notes && { ...asked, position, ...bringDown(root, notes) };
}

/** The notes of another chord in the voicing that comes nearest to one that was heard. */
export function voiceLike(heard: VoicedChord, { chord, root, inversion }: AskedChord): readonly Note[] | undefined {
  const notes = buildChord((output) =>
    chord.getPositionFromModel(root, inversion, heard.chord, heard.inversion, heard.position, output),
  );
  return notes && bringDown(root, notes).notes;
}

export function inDirection(notes: readonly Note[], direction: Direction): readonly Note[] {
  return direction === Direction.Down ? notes.toReversed() : notes;
}

/** Lowers a chord by octaves until it can be played. Its root goes along, as other chords may follow on it. */
function bringDown(root: Note, notes: readonly Note[]): Pick<VoicedChord, "root" | "notes"> {
  const octaves = Math.max(0, notes.at(-1)!.getSoundingOctave() - playableOctaves.octave2);
  return { root: moveByOctaves(root, -octaves), notes: notes.map((note) => moveByOctaves(note, -octaves)) };
}
