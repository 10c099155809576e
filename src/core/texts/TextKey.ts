/** The keys in a file of texts, whichever app they are for; of several files, the keys of each. */
type KeysIn<File> = File extends object ? { [Group in keyof File]: keyof File[Group] }[keyof File] : never;

/**
 * The keys of each namespace, read from the English texts, so that a misspelt one does not compile. Keys are written whole
 * where they are used: a search for the key of a text then finds its code. Only those that hold a number, or the code name
 * of an achievement or a sound, are put together; most of them stand here as patterns.
 */
interface TextKeys {
  /**
   * `typeof import` takes only the type of the JSON, so this line loads no texts at run time. Take
   * a key out of the English file, and code that still asks for it as a `TextKey<"about">` stops
   * compiling.
   */
  about: KeysIn<typeof import("../../../assets/texts/en/about.json")>;
  /**
   * The files are joined with "|" inside one `KeysIn`, which works through them one by one and
   * unites their keys. A plain `keyof` on such a union would leave only the keys that the files
   * have in common. A new file of this namespace has to be added here before its keys compile.
   */
  account: KeysIn<
    | typeof import("../../../assets/texts/en/account.json")
    | typeof import("../../../assets/texts/en/account.screen.json")
  >;
  achievements: KeysIn<typeof import("../../../assets/texts/en/achievements.json")>;
  /**
   * A pattern checks the shape and not the text: `arcade_drill_7` compiles whether or not the
   * English file has it. Whoever puts the key together must bring a number that exists.
   */
  arcade_drills: `arcade_drill_${number}`;
  calibrate: KeysIn<typeof import("../../../assets/texts/en/calibrate.json")>;
  chapters: `level${number}_chapter${number}`;
  clefs: KeysIn<typeof import("../../../assets/texts/en/clefs.json")>;
  /**
   * Whole keys and patterns side by side: a key from the files must match exactly, while `step3`
   * or `custom_drill_12_desc` passes by its shape alone.
   */
  custom_drills:
    | KeysIn<
        | typeof import("../../../assets/texts/en/custom_drills.describe.json")
        | typeof import("../../../assets/texts/en/custom_drills.editor.json")
        | typeof import("../../../assets/texts/en/custom_drills.json")
        | typeof import("../../../assets/texts/en/custom_drills.kiv.json")
        | typeof import("../../../assets/texts/en/custom_drills.meters.json")
        | typeof import("../../../assets/texts/en/custom_drills.yosk.json")
        | typeof import("../../../assets/texts/en/custom_drills.zav.json")
      >
    | `step${number}`
    | `custom_drill_${number}_desc`;
  custom_training: KeysIn<
    | typeof import("../../../assets/texts/en/custom_training.account.json")
    | typeof import("../../../assets/texts/en/custom_training.editor.json")
    | typeof import("../../../assets/texts/en/custom_training.form.json")
    | typeof import("../../../assets/texts/en/custom_training.json")
    | typeof import("../../../assets/texts/en/custom_training.lists.json")
    | typeof import("../../../assets/texts/en/custom_training.members.json")
    | typeof import("../../../assets/texts/en/custom_training.programs.json")
    | typeof import("../../../assets/texts/en/custom_training.quick.json")
  >;
  dialogs: KeysIn<
    | typeof import("../../../assets/texts/en/dialogs.account.json")
    | typeof import("../../../assets/texts/en/dialogs.editor.json")
    | typeof import("../../../assets/texts/en/dialogs.json")
    | typeof import("../../../assets/texts/en/dialogs.kiv.json")
    | typeof import("../../../assets/texts/en/dialogs.lists.json")
    | typeof import("../../../assets/texts/en/dialogs.members.json")
    | typeof import("../../../assets/texts/en/dialogs.programs.json")
  >;
  display_once: KeysIn<typeof import("../../../assets/texts/en/display_once.configuration.json")>;
  drill: KeysIn<
    | typeof import("../../../assets/texts/en/drill.json")
    | typeof import("../../../assets/texts/en/drill.kiv.json")
    | typeof import("../../../assets/texts/en/drill.tapping.json")
    | typeof import("../../../assets/texts/en/drill.yosk.json")
  >;
  drill_results: KeysIn<typeof import("../../../assets/texts/en/drill_results.json")>;
  drill_types: KeysIn<typeof import("../../../assets/texts/en/drill_types.json")> | `drill_type_${number}`;
  /**
   * One entry for a whole family of namespaces: `drills_level3` is one of them, with keys such as
   * `level3_chapter2_drill1`. The numbers are not tied to each other, so `level4_chapter2_drill1`
   * compiles there as well. The caller has to use the same level in both.
   */
  [level: `drills_level${number}`]: `level${number}_chapter${number}_drill${number}`;
  easy_chapters: `easy_chapter${number}`;
  easy_drills: `easy_chapter${number}_drill${number}`;
  free_practice: KeysIn<typeof import("../../../assets/texts/en/free_practice.json")>;
  general: KeysIn<
    | typeof import("../../../assets/texts/en/general.json")
    | typeof import("../../../assets/texts/en/general.leaderboards.json")
    | typeof import("../../../assets/texts/en/general.members.json")
  >;
  /**
   * Stands for four patterns, one for each pair of the two prefixes and the two signs, as in
   * `key_signature_full_flats_3`.
   */
  key_signatures: `${"key_signature" | "key_signature_full"}_${"flats" | "sharps"}_${number}`;
  levels: `level${number}`;
  main: KeysIn<typeof import("../../../assets/texts/en/main.json")>;
  menu: KeysIn<typeof import("../../../assets/texts/en/menu.json")>;
  /**
   * `note_value_plural_` takes any ending, so the compiler vouches for no more than its beginning.
   * The tuplet patterns at least insist on a number.
   */
  music_items:
    | KeysIn<
        | typeof import("../../../assets/texts/en/music_items.json")
        | typeof import("../../../assets/texts/en/music_items.plurals.json")
        | typeof import("../../../assets/texts/en/music_items.symbols.json")
      >
    | `note_value_plural_${string}`
    | `tuplet_${number}`
    | `tuplet_plural_${number}`;
  note_positions: `note_position_${number}`;
  polyrhythms: KeysIn<typeof import("../../../assets/texts/en/polyrhythms.json")>;
  settings: KeysIn<typeof import("../../../assets/texts/en/settings.json")>;
  sound_banks:
    | KeysIn<typeof import("../../../assets/texts/en/sound_banks.json")>
    | `sound_bank_${number}`
    | `sound_bank_desc_${number}`
    | `sound_bank_${"instrument" | "metronome"}_${string}`;
  titles: KeysIn<
    | typeof import("../../../assets/texts/en/titles.free_practice.json")
    | typeof import("../../../assets/texts/en/titles.json")
    | typeof import("../../../assets/texts/en/titles.leaderboards.json")
    | typeof import("../../../assets/texts/en/titles.polyrhythms.json")
    | typeof import("../../../assets/texts/en/titles.quick.json")
  >;
  web: KeysIn<
    | typeof import("../../../assets/texts/en/web.account.json")
    | typeof import("../../../assets/texts/en/web.errors.json")
    | typeof import("../../../assets/texts/en/web.json")
    | typeof import("../../../assets/texts/en/web.lists.json")
  >;
  /**
   * The widest patterns of all: whatever ends in an underscore and a number passes, with or
   * without `_title` behind it. A slip in the words before the number is therefore not caught
   * here, while a key without a number must still stand in one of the files.
   */
  wizards:
    | KeysIn<
        | typeof import("../../../assets/texts/en/wizards.json")
        | typeof import("../../../assets/texts/en/wizards.kiv.json")
        | typeof import("../../../assets/texts/en/wizards.yosk.json")
        | typeof import("../../../assets/texts/en/wizards.zav.json")
      >
    | `${string}_${number}`
    | `${string}_${number}_title`;
}

/**
 * Holds the names above and the pattern for the drills of a level, so `drills_level4` fits and
 * `drills_levels` does not.
 */
export type TextNamespace = keyof TextKeys;

/**
 * Ties the key to its namespace: for "levels" it is `level${number}`, and a key of "menu" is
 * refused there unless it has that shape. Given a union of namespaces, it allows the keys of each.
 */
export type TextKey<Namespace extends TextNamespace> = TextKeys[Namespace];
