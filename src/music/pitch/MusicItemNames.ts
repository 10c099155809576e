/*
 * Turns intervals, qualities, chord types, inversions, key modes and scales into text for the
 * interface. Mostly a table maps the value to a text key, which is then looked up in one shared
 * namespace. An interval beyond the ninth falls back from its full name to its short one, while an
 * unknown inversion or scale gives an empty string. The markup methods pair a short symbol with
 * the full name from the same value. No text is kept here: each call looks it up again.
 */
import { closingSuperscriptTag, getNamedSymbol, openingSuperscriptTag } from "../../core/texts/displayMarkup";
import { formatString, getString } from "../../core/texts/getString";
import type { TextKey } from "../../core/texts/TextKey";
import type { ChordType } from "./ChordType";
import type { Interval } from "./Interval";
import { IntervalQuality } from "./IntervalQuality";
import { KeyMode } from "./KeyMode";
import { noScale, ScaleType } from "./ScaleType";

/**
 * The same name is the type argument of TextKey in the tables, so the two have to change together.
 */
const namespace = "music_items";

/**
 * Unpacked to serve as computed keys in the tables below. Minor and Major are qualities here, not
 * key modes.
 */
const { Perfect, Minor, Major, Diminished, Augmented } = IntervalQuality;

/** The intervals that have a name of their own, from the unison upwards. */
const intervalKeys: readonly Readonly<Partial<Record<IntervalQuality, TextKey<"music_items">>>>[] = [
  {
    [Diminished]: "interval_unison_diminished",
    [Perfect]: "interval_unison_perfect",
    [Augmented]: "interval_unison_augmented",
  },
  {
    [Diminished]: "interval_second_diminished",
    [Minor]: "interval_second_minor",
    [Major]: "interval_second_major",
    [Augmented]: "interval_second_augmented",
  },
  {
    [Diminished]: "interval_third_diminished",
    [Minor]: "interval_third_minor",
    [Major]: "interval_third_major",
    [Augmented]: "interval_third_augmented",
  },
  {
    [Diminished]: "interval_fourth_diminished",
    [Perfect]: "interval_fourth_perfect",
    [Augmented]: "interval_fourth_augmented",
  },
  {
    [Diminished]: "interval_fifth_diminished",
    [Perfect]: "interval_fifth_perfect",
    [Augmented]: "interval_fifth_augmented",
  },
  {
    [Diminished]: "interval_sixth_diminished",
    [Minor]: "interval_sixth_minor",
    [Major]: "interval_sixth_major",
    [Augmented]: "interval_sixth_augmented",
  },
  {
    [Diminished]: "interval_seventh_diminished",
    [Minor]: "interval_seventh_minor",
    [Major]: "interval_seventh_major",
    [Augmented]: "interval_seventh_augmented",
  },
  {
    [Diminished]: "interval_octave_diminished",
    [Perfect]: "interval_octave_perfect",
    [Augmented]: "interval_octave_augmented",
  },
  {
    [Diminished]: "interval_ninth_diminished",
    [Minor]: "interval_ninth_minor",
    [Major]: "interval_ninth_major",
    [Augmented]: "interval_ninth_augmented",
  },
];

/**
 * Patterns that nameShortly fills with a number. The Record type asks for an entry per quality, so
 * a new quality does not compile until it has one.
 */
const shortIntervalKeys: Readonly<Record<IntervalQuality, TextKey<"music_items">>> = {
  [Perfect]: "interval_short_perfect",
  [Minor]: "interval_short_minor",
  [Major]: "interval_short_major",
  [Diminished]: "interval_short_diminished",
  [Augmented]: "interval_short_augmented",
};

/**
 * Full words for a quality on its own, without an interval.
 */
const qualityKeys: Readonly<Record<IntervalQuality, TextKey<"music_items">>> = {
  [Perfect]: "interval_quality_perfect",
  [Minor]: "interval_quality_minor",
  [Major]: "interval_quality_major",
  [Diminished]: "interval_quality_diminished",
  [Augmented]: "interval_quality_augmented",
};

/**
 * The place in the list is the inversion, with root position at 0, so the order must stay.
 */
const inversionKeys: readonly TextKey<"music_items">[] = [
  "chord_root_position",
  "chord_1st_inversion",
  "chord_2nd_inversion",
  "chord_3rd_inversion",
];

/**
 * Keyed by the scale's number, with noScale standing for the chromatic scale. The value type
 * includes undefined because callers may pass any number, which makes getScaleName deal with a
 * missing entry.
 */
const scaleKeys: Readonly<Record<number, TextKey<"music_items"> | undefined>> = {
  [noScale]: "scale_chromatic",
  [ScaleType.Major]: "scale_major",
  [ScaleType.NaturalMinor]: "scale_natural_minor",
  [ScaleType.HarmonicMinor]: "scale_harmonic_minor",
  [ScaleType.MelodicMinor]: "scale_melodic_minor",
  [ScaleType.MajorPentatonic]: "scale_major_pentatonic",
  [ScaleType.MinorPentatonic]: "scale_minor_pentatonic",
  [ScaleType.Blues]: "scale_blues",
  [ScaleType.WholeTone]: "scale_whole_tone",
  [ScaleType.Diminished]: "scale_diminished",
  [ScaleType.DominantDiminished]: "scale_dominant_diminished",
  [ScaleType.Ionian]: "scale_ionian",
  [ScaleType.Dorian]: "scale_dorian",
  [ScaleType.Phrygian]: "scale_phrygian",
  [ScaleType.Lydian]: "scale_lydian",
  [ScaleType.Mixolydian]: "scale_mixolydian",
  [ScaleType.Aeolian]: "scale_aeolian",
  [ScaleType.Locrian]: "scale_locrian",
  [ScaleType.DorianFlat2]: "scale_dorian_flat_2",
  [ScaleType.LydianAugmented]: "scale_lydian_augmented",
  [ScaleType.LydianDominant]: "scale_lydian_dominant",
  [ScaleType.MixolydianFlat6]: "scale_mixolydian_flat_6",
  [ScaleType.HalfDiminished]: "scale_half_diminished",
  [ScaleType.AlteredDominant]: "scale_altered_dominant",
  [ScaleType.LocrianNatural6]: "scale_locrian_natural_6",
  [ScaleType.IonianSharp5]: "scale_ionian_sharp_5",
  [ScaleType.UkrainianDorian]: "scale_ukrainian_dorian",
  [ScaleType.PhrygianDominant]: "scale_phrygian_dominant",
  [ScaleType.LydianSharp2]: "scale_lydian_sharp_2",
  [ScaleType.AlteredDiminished]: "scale_altered_diminished",
  [ScaleType.DoubleHarmonic]: "scale_double_harmonic",
  [ScaleType.HungarianMinor]: "scale_hungarian_minor",
};

/** The names of musical things in the language of the interface. */
export const MusicItemNames = {
  /** "major third". Beyond the ninth the short name. */
  getIntervalName(interval: Interval): string {
    // Numbers count from 0 for the unison, so a major third reads entry 2. A tenth has number 9,
    // past the end of the list, and the optional access turns that into undefined instead of an
    // error.
    const key = intervalKeys[interval.getNumber()]?.[interval.getQuality()];
    return key ? getString(key, namespace) : MusicItemNames.getIntervalShortName(interval);
  },

  /** "M3". */
  getIntervalShortName(interval: Interval): string {
    // Adding 1 turns the count from 0 into the usual one: number 2 becomes the 3 of "M3".
    return nameShortly(interval.getQuality(), interval.getNumber() + 1);
  },

  /** Markup of "M3", which is read out as "major third". */
  getIntervalMarkup(interval: Interval): string {
    // Beyond the ninth both arguments are the same short name, since the full name falls back to
    // it.
    return getNamedSymbol(MusicItemNames.getIntervalShortName(interval), MusicItemNames.getIntervalName(interval));
  },

  /** The "M" of "M3". */
  getIntervalShortQualityName(quality: IntervalQuality): string {
    // An empty number leaves just the letter of the pattern.
    return nameShortly(quality, "");
  },

  /** "major". */
  getIntervalQualityName(quality: IntervalQuality): string {
    return getString(qualityKeys[quality], namespace);
  },

  /** Markup of "M", which is read out as "major". */
  getIntervalQualityMarkup(quality: IntervalQuality): string {
    return getNamedSymbol(
      MusicItemNames.getIntervalShortQualityName(quality),
      MusicItemNames.getIntervalQualityName(quality),
    );
  },

  /** "minor seventh", without the root. */
  getChordName(type: ChordType): string {
    // The key is built from the value of the chord type, so a changed or added value in ChordType
    // needs a text key to match.
    return getString(`chord_type_${type}`, namespace);
  },

  /** "1{st} inversion", or without the marks of what is raised. */
  getChordInversionName(inversion: number, withoutMarks = false): string {
    // Outside 0 to 3 this is undefined, which gives an empty name.
    const key = inversionKeys[inversion];
    if (!key) return "";
    const name = getString(key, namespace);
    if (!withoutMarks) return name;
    // "1{st} inversion" becomes "1st inversion": the tags go and the letters between them stay.
    return name.replace(openingSuperscriptTag, "").replace(closingSuperscriptTag, "");
  },

  getKeyModeName(mode: KeyMode): string {
    // Whatever is not Minor is called major.
    return getString(mode === KeyMode.Minor ? "key_mode_minor" : "key_mode_major", namespace);
  },

  /** Takes a `ScaleType` or `noScale`; empty for anything else. */
  getScaleName(scale: number): string {
    const key = scaleKeys[scale];
    // The key is tested rather than the number, so scale 0 gets its name like the others.
    return key ? getString(key, namespace) : "";
  },

  /** The same with other signs in place of "♭", "♮" and "♯". */
  getScaleNameWithSubstitution(scale: number, flat: string, natural: string, sharp: string): string {
    // Each call replaces the first sign of its kind only, which suits names with one such sign:
    // "lydian ♭7" with "b" for the flat becomes "lydian b7". The calls run in turn, so text put in
    // for "♭" is itself searched for "♮" and "♯". An unknown scale stays empty.
    return MusicItemNames.getScaleName(scale).replace("♭", flat).replace("♮", natural).replace("♯", sharp);
  },
};

/**
 * Fills the pattern of a quality: Major with 3 gives "M3", and with "" gives "M".
 */
function nameShortly(quality: IntervalQuality, number: number | ""): string {
  // A numeric enum also has its values as keys, so `in` accepts 0 to 4. Another number gives an
  // empty name and does not reach the table.
  if (!(quality in IntervalQuality)) return "";
  return formatString(shortIntervalKeys[quality], namespace, { interval_number: number });
}
