import { AppId } from "../../core/AppId";
import { NoteNaming } from "../../core/choices/NoteNaming";
import { Log } from "../../core/errors/Log";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { buildStringForDisplay } from "../../core/texts/displayMarkup";
import { getString } from "../../core/texts/getString";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import { CustomDrillTextMode } from "../../drills/custom/CustomDrillTextMode";
import { describeKivDrill, listKivSettings } from "./describeKivDrill";
import { describeYoskDrill, listYoskSettings, nameYoskDrill } from "./describeYoskDrill";
import { describeZavDrill, listZavSettings } from "./describeZavDrill";
import type { Highlight } from "./fillSettings";
import { typedTextToMarkup } from "./typedTextToMarkup";

/** The names by which the user calls notes in an app. Kivrel names none. */
export function getNoteNaming(app: AppId, settings = SettingsStore.getState()): NoteNaming {
  return app === AppId.KIV ? NoteNaming.English : settings[app].noteNames;
}

export function getAutomaticName(drill: CustomDrill): string {
  const { app, type } = drill;
  return app === AppId.YOSK ? nameYoskDrill(drill) : getString(`drill_type_${type}`, "drill_types", app);
}

/** A short sentence, with the marks that `buildStringForDisplay` reads. */
export function getAutomaticDescription(drill: CustomDrill, naming = getNoteNaming(drill.app)): string {
  switch (drill.app) {
    case AppId.ZAV:
      return describeZavDrill(drill, naming);
    case AppId.KIV:
      return describeKivDrill(drill);
    case AppId.YOSK:
      return describeYoskDrill(drill, naming);
  }
}

/** The list of all settings, with the same marks and each value between the two tags. */
export function getDesc(drill: CustomDrill, naming: NoteNaming, openingTag = "", closingTag = ""): string {
  const highlight: Highlight = (value) => openingTag + value + closingTag;
  switch (drill.app) {
    case AppId.ZAV:
      return listZavSettings(drill, naming, highlight);
    case AppId.KIV:
      return listKivSettings(drill, highlight);
    case AppId.YOSK:
      return listYoskSettings(drill, naming, highlight);
  }
}

/** The title of a drill in lists, as plain text. */
export function getCustomDrillTitle(drill: CustomDrill): string {
  const mode: CustomDrillTextMode = drill.getProperty("name", CustomDrillTextMode.Automatic);
  return (mode === CustomDrillTextMode.Custom && drill.getCustomName()) || getAutomaticName(drill);
}

/** The description of a drill in lists, as finished markup. */
export function getCustomDrillDescription(drill: CustomDrill, naming = getNoteNaming(drill.app)): string {
  const mode: CustomDrillTextMode = drill.getProperty("description", CustomDrillTextMode.None);
  if (mode === CustomDrillTextMode.Custom) return typedTextToMarkup(drill.getCustomDescription());
  try {
    const isShort = mode === CustomDrillTextMode.Automatic;
    return buildStringForDisplay(
      isShort ? getAutomaticDescription(drill, naming) : getDesc(drill, naming, '<span class="FieldValue">', "</span>"),
    );
  } catch (error) {
    // A drill from elsewhere may name chords or rhythms that are unknown here. The list has to show it all the same.
    Log.W(`A custom drill cannot be described: ${String(error)}`);
    return "";
  }
}
