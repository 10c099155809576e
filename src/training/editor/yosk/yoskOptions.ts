import { listRange } from "../../../core/utils/listNumbers";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import {
  canHaveFocus,
  getAvailableClefs,
  getPositions,
  notesBeforeChanges,
} from "../../../drills/custom/customReadingDrill";
import { LowNotesAndAudio } from "../../../drills/custom/LowNotesAndAudio";
import { randomFirstClef, randomFirstKeySignature } from "../../../drills/custom/randomFirst";
import { getLowNotesChoices } from "../../../drills/yosk/configs/customDrills";
import { IntervalNumber } from "../../../music/pitch/IntervalNumber";
import type { OwnOptionRules } from "../DrillOptions";

/** No focus, or no limit. A drill says so by not having the property. */
export const noValue = -666;

/** The values that an option may have, and its value unless the user says otherwise. */
interface Offer {
  readonly values: readonly number[];
  readonly usual: number;
  /** The value that a run takes when its drill leaves the option open, where it is not the usual one. */
  readonly whenOpen?: number;
}

const onOrOff = (usual: boolean): Offer => ({ values: [0, 1], usual: Number(usual), whenOpen: 0 });
const oneOf = (usual: number, others: readonly number[]): Offer => ({ values: [usual, ...others], usual });

const notesBefore = (property: keyof typeof notesBeforeChanges): Offer => {
  const { min, max, usual } = notesBeforeChanges[property];
  return { values: listRange(min, max), usual };
};

/** The first value of a pair is never higher than the second. */
const ascendingPairs = [
  ["minimumNumberOfNotesBeforeAClefChange", "maximumNumberOfNotesBeforeAClefChange"],
  ["minimumNumberOfNotesBeforeAKeySignatureChange", "maximumNumberOfNotesBeforeAKeySignatureChange"],
] as const;

/** The options that the clefs, notes and keys of a drill leave open, by their properties. The others are false. */
export function getYoskOffers(drill: CustomDrill) {
  const clefs = getAvailableClefs(drill);
  const keys = drill.getPropertyArray("keySignatures") ?? [];
  const [clefChanges, keyChanges] = [clefs.length > 1, keys.length > 1];
  const positions = clefs.length === 1 ? getPositions(drill, clefs[0]!) : [];
  const lowNotes = getLowNotesChoices(drill);
  const { AddOctaveToAllNotes, AddOctaveToLowNotes, NoAudioForLowNotes } = LowNotesAndAudio;
  return {
    startsWithAFixedClef: keys.length === 0 && onOrOff(!clefChanges),
    firstClef: clefChanges && oneOf(randomFirstClef, clefs),
    minimumNumberOfNotesBeforeAClefChange: clefChanges && notesBefore("minimumNumberOfNotesBeforeAClefChange"),
    maximumNumberOfNotesBeforeAClefChange: clefChanges && notesBefore("maximumNumberOfNotesBeforeAClefChange"),
    startsWithAFixedKeySignature: keys.length > 0 && onOrOff(true),
    firstKeySignature: keyChanges && oneOf(randomFirstKeySignature, keys),
    minimumNumberOfNotesBeforeAKeySignatureChange:
      keyChanges && notesBefore("minimumNumberOfNotesBeforeAKeySignatureChange"),
    maximumNumberOfNotesBeforeAKeySignatureChange:
      keyChanges && notesBefore("maximumNumberOfNotesBeforeAKeySignatureChange"),
    focusOn: canHaveFocus(positions.length) && oneOf(noValue, positions),
    percentageOfForcedSeconds: { values: listRange(0, 100), usual: 0 },
    maxIntervalNumber: oneOf(noValue, listRange(IntervalNumber.Third, IntervalNumber.Octave)),
    lowNotesAndAudio: lowNotes.length > 0 && {
      values: lowNotes,
      usual: lowNotes.includes(AddOctaveToAllNotes) ? AddOctaveToAllNotes : AddOctaveToLowNotes,
      whenOpen: NoAudioForLowNotes,
    },
  } satisfies Record<string, Offer | false>;
}

export type YoskOptionKey = keyof ReturnType<typeof getYoskOffers>;

/** The values of all options. One that is null does not apply to the drill. */
type YoskOptionValues = Record<YoskOptionKey, number | null>;

export function createYoskOptionRules(drill: CustomDrill): OwnOptionRules<YoskOptionValues> {
  const offers: Record<YoskOptionKey, Offer | false> = getYoskOffers(drill);
  const keys = Object.keys(offers) as YoskOptionKey[];
  const fill = (choose: (offer: Offer, key: YoskOptionKey) => number) =>
    Object.fromEntries(keys.map((key) => [key, offers[key] ? choose(offers[key], key) : null])) as YoskOptionValues;
  return {
    openOptions: Object.fromEntries(keys.map((key) => [key, offers[key] ? offers[key].whenOpen : undefined])),
    read: (remembered) =>
      fill(({ values, usual }, key) => {
        const value = drill.getProperty(key, remembered.getProperty(key, usual));
        // It may name a clef, a key or a note that has been taken out of the drill since.
        return values.includes(value) ? value : usual;
      }),
    getDefaults: () => fill(({ usual }) => usual),
    constrain(options, changed) {
      for (const [minimum, maximum] of ascendingPairs) {
        if ((options[minimum] ?? 0) <= (options[maximum] ?? 0)) continue;
        if (changed === minimum) options[maximum] = options[minimum];
        if (changed === maximum) options[minimum] = options[maximum];
      }
    },
    apply(options, into) {
      const written: YoskOptionValues = {
        ...options,
        // Sharps and flats cannot be placed before there is a clef.
        startsWithAFixedClef: options.startsWithAFixedClef ?? 1,
        focusOn: options.focusOn ?? noValue,
      };
      for (const key of keys) {
        const value = written[key];
        if (value === noValue) into.deleteProperty(key);
        else if (value !== null) into.setProperty(key, value);
      }
    },
  };
}
