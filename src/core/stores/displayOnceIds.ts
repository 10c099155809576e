import { AppId } from "../AppId";

/*
 * The names of what a user should see only once. They are stored, and devices exchange them through the cloud, so they
 * stay even where no screen shows the item. `LIST` holds those of each app.
 */

export type IdsByApp = Readonly<Record<AppId, readonly string[]>>;

/** Pages that ask for a preference before the first drill. */
export class ConfigurationFragments {
  static readonly NOTE_INPUT_STYLE = "configuration_fragment_note_input_style";
  static readonly DISPLAY_STYLE = "configuration_fragment_display_style";

  static readonly LIST: IdsByApp = {
    [AppId.ZAV]: [],
    [AppId.YOSK]: [this.NOTE_INPUT_STYLE, this.DISPLAY_STYLE],
    [AppId.KIV]: [],
  };
}

export class InfoCards {
  static readonly RATE_THE_APP = "info_card_rate_the_app";
  static readonly OUR_OTHER_APPS = "info_card_our_other_apps";

  static readonly LIST: IdsByApp = {
    [AppId.ZAV]: [this.RATE_THE_APP, this.OUR_OTHER_APPS],
    [AppId.YOSK]: [this.RATE_THE_APP, this.OUR_OTHER_APPS],
    [AppId.KIV]: [this.RATE_THE_APP, this.OUR_OTHER_APPS],
  };
}

/** Hints laid over a screen. */
export class OverlayHelpers {
  static readonly SECTION_SCORE = "overlay_helper_section_score";
  static readonly ARCADE_SCORE = "overlay_helper_arcade_score";
  static readonly DRILLS_THEORY = "overlay_helper_drills_theory";
  static readonly DRILLS_STARS = "overlay_helper_drills_stars";
  static readonly DRILL_NEXT = "overlay_helper_drill_next";
  static readonly DRILL_REPLAY = "overlay_helper_drill_replay";
  static readonly DRILL_CORRECT = "overlay_helper_drill_correct";
  static readonly DRILL_VALIDATE = "overlay_helper_drill_validate";
  static readonly DRILL_NATURAL = "overlay_helper_drill_natural";
  static readonly DRILL_COMPARATIVE = "overlay_helper_drill_comparative";
  static readonly DRILL_COMPARATIVE_MELODIC = "overlay_helper_drill_comparative_melodic";
  static readonly DRILL_SPELLING_FSHARP = "overlay_helper_drill_spelling_fsharp";
  static readonly DRILL_RESULTS_SHARE = "overlay_helper_drill_results_share";
  static readonly DRILL_RESULTS_TIME_BONUS = "overlay_helper_drill_results_time_bonus";
  static readonly CUSTOM_DRILL_SAVE = "overlay_helper_custom_drill_save";
  static readonly CUSTOM_PROGRAM_SHARE = "overlay_helper_custom_program_share";
  static readonly CUSTOM_PROGRAM_EDIT_MODE = "overlay_helper_custom_program_edit_mode";
  static readonly CUSTOM_DRILL_WEIGHTS = "overlay_helper_custom_drill_weights";

  static readonly LIST: IdsByApp = {
    [AppId.ZAV]: [
      this.SECTION_SCORE,
      this.ARCADE_SCORE,
      this.DRILLS_THEORY,
      this.DRILLS_STARS,
      this.DRILL_NEXT,
      this.DRILL_REPLAY,
      this.DRILL_CORRECT,
      this.DRILL_NATURAL,
      this.DRILL_COMPARATIVE,
      this.DRILL_COMPARATIVE_MELODIC,
      this.DRILL_SPELLING_FSHARP,
      this.DRILL_RESULTS_SHARE,
      this.DRILL_RESULTS_TIME_BONUS,
      this.CUSTOM_DRILL_SAVE,
      this.CUSTOM_PROGRAM_SHARE,
      this.CUSTOM_PROGRAM_EDIT_MODE,
      this.CUSTOM_DRILL_WEIGHTS,
    ],
    [AppId.YOSK]: [
      this.ARCADE_SCORE,
      this.DRILL_RESULTS_SHARE,
      this.DRILL_RESULTS_TIME_BONUS,
      this.CUSTOM_DRILL_SAVE,
      this.CUSTOM_PROGRAM_SHARE,
      this.CUSTOM_PROGRAM_EDIT_MODE,
    ],
    [AppId.KIV]: [
      this.ARCADE_SCORE,
      this.DRILL_REPLAY,
      this.DRILL_CORRECT,
      this.DRILL_NEXT,
      this.DRILL_VALIDATE,
      this.DRILL_RESULTS_SHARE,
      this.DRILL_RESULTS_TIME_BONUS,
      this.CUSTOM_DRILL_SAVE,
      this.CUSTOM_PROGRAM_SHARE,
      this.CUSTOM_PROGRAM_EDIT_MODE,
    ],
  };
}

/** Dialogs. */
export class PopupHelpers {
  static readonly CLOUD_SYNC = "popup_helper_cloud_sync";
  static readonly HEADSET = "popup_helper_headset";
  static readonly IN_CASE_OF_DIFFICULTY = "in_case_of_difficulty";
  static readonly BLUETOOTH_WARNING = "popup_helper_bluetooth_warning";
  static readonly MICROPHONE_DETECTION_WARNING = "popup_helper_microphone_detection_warning";
  static readonly MANDATORY_ELEMENTS = "popup_helper_mandatory_elements";

  static readonly LIST: IdsByApp = {
    [AppId.ZAV]: [this.CLOUD_SYNC, this.HEADSET, this.IN_CASE_OF_DIFFICULTY],
    [AppId.YOSK]: [this.CLOUD_SYNC, this.BLUETOOTH_WARNING, this.MICROPHONE_DETECTION_WARNING],
    [AppId.KIV]: [this.CLOUD_SYNC, this.HEADSET, this.MANDATORY_ELEMENTS, this.BLUETOOTH_WARNING],
  };

  /** Those that explain how to practise, and come back with the tutorials. */
  static readonly TUTORIALS: IdsByApp = {
    [AppId.ZAV]: [this.HEADSET],
    [AppId.YOSK]: [this.MICROPHONE_DETECTION_WARNING],
    [AppId.KIV]: [this.HEADSET, this.MANDATORY_ELEMENTS],
  };
}
