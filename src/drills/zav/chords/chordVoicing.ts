import { isCustomDrillMode } from "../../../core/DrillMode";
import { Chord } from "../../../music/pitch/Chord";
import { ChordType } from "../../../music/pitch/ChordType";
import { Interval } from "../../../music/pitch/Interval";
import type { Note } from "../../../music/pitch/Note";
import { ArcadeDrill } from "../../ArcadeDrill";
import { ClassicModeDrill } from "../../ClassicModeDrill";
import { EasyDrill } from "../../EasyDrill";
import { ChordPosition } from "../ChordPosition";
import { closePosition, isInTriadFamily, type AskedChord, type ChordHalves } from "../questions/chordQuestion";
import { Direction } from "../Direction";
import { getRandomNote } from "../questions/getRandomNote";
import { getTonicOctaves } from "../questions/getTonicOctaves";
import { drawPosition, voiceChord, voiceLike, type VoicedChord } from "./heardChord";
import { spell } from "../questions/intervalQuestion";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { ChordRecognitionConfig } from "../ZAVDrillConfig";
import type { ZAVDrillState } from "../ZAVDrillState";

// How chord recognition lays its chords out, which is part of what makes a drill easy or hard.

type Config = ChordRecognitionConfig;

const rootRange = {
  usual: { octave1: 3, octave2: 4 },
  wide: { octave1: 2, octave2: 5 },
  widePercent: 80,
  wideArcadeQuestions: 24,
};
/** F. In the highest octave of a range, chords on the roots above it would reach too far up. */
const highestRoot = 5;

const openClassicChapters: ReadonlySet<string> = new Set(["1.7", "2.8", "4.6"]);
const openArcadeQuestions = 32;

/** The close one and a note more: the lowest comes again on top. */
const doubledPosition = closePosition + 1;

const majorThird = Interval.parse("M3");

/** Finds the notes of a chord, on a root of its own unless one is given. Gives nothing when it has to be tried again. */
export function placeChord(
  { chord, inversion, root: fixedRoot }: Omit<AskedChord, "root"> & { root?: Note },
  state: ZAVDrillState,
  config: Config,
  randomInt: RandomInt,
): VoicedChord | undefined {
  const root = fixedRoot ?? drawRoot(state, config, randomInt);
  if (!root) return undefined;
  const type = chord.getType();
  const asked = { chord, inversion: standsOnThird(type, config) ? 1 : inversion, root };
  const position = isOpen(state, config)
    ? drawPosition(asked, closePosition + 1, randomInt)
    : getClosePosition(type, config);
  return voiceChord(asked, position);
}

/** The notes of another chord where the last one was heard, and laid out in the same way. */
export function placeBeside(
  heard: VoicedChord,
  { type, inversion }: ChordHalves,
  state: ZAVDrillState,
  config: Config,
): readonly Note[] | undefined {
  const chord = new Chord(type);
  if (isOpen(state, config)) return voiceLike(heard, { chord, inversion, root: heard.root });
  const isOnThird = standsOnThird(type, config);
  // Chords are compared on one root or, where one of them stands on its third, on one bass.
  const root =
    isOnThird === standsOnThird(heard.chord.getType(), config)
      ? heard.root
      : spell(heard.root, majorThird, isOnThird ? Direction.Down : Direction.Up);
  const compared = root && { chord, inversion: isOnThird ? 1 : inversion, root };
  return compared && voiceChord(compared, getClosePosition(type, config))?.notes;
}

function drawRoot(state: ZAVDrillState, config: Config, randomInt: RandomInt): Note | undefined {
  const octaves = getTonicOctaves(rootRange, state, config);
  const { octave1, octave2 } = octaves;
  if (isCustomDrillMode(config.drillMode)) return getRandomNote(octave1, octave2, randomInt);
  const { drill } = config;
  const isAtTheVeryEnd = octaves === rootRange.wide && drill instanceof ClassicModeDrill && drill.level === 4;
  // Where notes lie far apart they need the highest octave for themselves.
  const hasHighestOctave = !isOpen(state, config) || isAtTheVeryEnd;
  const root = getRandomNote(octave1, hasHighestOctave ? octave2 : octave2 - 1, randomInt);
  return root.getOctave() < octave2 || root.getNumber() <= highestRoot ? root : undefined;
}

/** Whether the notes of a chord lie far apart. */
function isOpen({ stats }: ZAVDrillState, { drill, chordPositions }: Config): boolean {
  if (drill instanceof ClassicModeDrill) return openClassicChapters.has(`${drill.level}.${drill.chapter}`);
  if (drill instanceof EasyDrill) return (drill.chapter === 7 ? [4] : [2, 5]).includes(drill.drill);
  if (drill instanceof ArcadeDrill) return stats.numberOfQuestions >= openArcadeQuestions;
  return chordPositions === ChordPosition.Open;
}

/** Beside fuller chords of the same drill, the number of notes would give the leaner ones away. */
function getClosePosition(type: ChordType, { has3And4NoteChords, drill }: Config): number {
  const isOnSixths = drill instanceof ClassicModeDrill && drill.level === 4 && drill.chapter === 3;
  const isLeaner =
    (has3And4NoteChords && isInTriadFamily(type)) ||
    (isOnSixths && (type === ChordType.Sixth || type === ChordType.MinorSixth));
  return isLeaner ? doubledPosition : closePosition;
}

/**
 * Two drills set the dominant seventh against the diminished ones. It then stands on its third, so that they all begin with
 * the same diminished triad.
 */
function standsOnThird(type: ChordType, { drill }: Config): boolean {
  return type === ChordType.DominantSeventh && drill instanceof ClassicModeDrill && [265, 266].includes(drill.number);
}
