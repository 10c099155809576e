import { AppId } from "../../../core/AppId";
import { getString } from "../../../core/texts/getString";
import type { NoteNaming } from "../../../core/choices/NoteNaming";
import type { ArcadeDrill } from "../../../drills/ArcadeDrill";
import type { ClassicModeDrill } from "../../../drills/ClassicModeDrill";
import type { DrillType } from "../../../drills/DrillType";
import { kivArcadeDrillTextNumbers, kivDrillTextNumbers } from "../../../drills/kiv_catalogue/kivDrillTextNumbers";
import {
  getArcadeSubject,
  getClassicSubject,
  getSubjectTitle,
  type ReadingSubject,
} from "../../../drills/yosk/readingSubjects";
import { substituteDynamicNoteNames } from "../../../drills/yosk/substituteDynamicNoteNames";
import type { DrillTypeIconId } from "../../../frame/icons/DrillTypeIcon";

interface DrillDescription {
  title: string;
  /** As written in the texts, with the marks of raised figures and signs. */
  text: string;
  icon: DrillTypeIconId;
}

/** The title, text and icon on the card of a drill. `noteNames` are those of the reading app, which names notes. */
export function describeClassicDrill(drill: ClassicModeDrill, noteNames: NoteNaming): DrillDescription {
  const { app, level, chapter } = drill;
  const written = app === AppId.KIV ? kivDrillTextNumbers[level - 1]![chapter - 1]![drill.drill - 1]! : drill.drill;
  const text = getString(`level${level}_chapter${chapter}_drill${written}`, `drills_level${level}`, app);
  if (app !== AppId.YOSK) return { ...describeType(app, drill.type), text };
  return {
    ...describeSubject(getClassicSubject(level, chapter)),
    text: substituteDynamicNoteNames(text, noteNames),
  };
}

export function describeArcadeDrill({ app, number, type }: ArcadeDrill): DrillDescription {
  const written = app === AppId.KIV ? kivArcadeDrillTextNumbers[number - 1]! : number;
  const text = getString(`arcade_drill_${written}`, "arcade_drills", app);
  return { ...(app === AppId.YOSK ? describeSubject(getArcadeSubject(number)) : describeType(app, type)), text };
}

/** Drills of the ear and of rhythm are called by what the user does in them. */
const describeType = (app: AppId, type: DrillType) => ({
  title: getString(`drill_type_${type}`, "drill_types", app),
  icon: type as DrillTypeIconId,
});

/** Reading drills all ask the same, so they are called by what is read. */
const describeSubject = (subject: ReadingSubject) => ({ title: getSubjectTitle(subject), icon: subject });
