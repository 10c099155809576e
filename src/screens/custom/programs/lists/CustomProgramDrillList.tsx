/*
 * Shows the drills of one chapter, or of a whole program without chapters, on the shared list
 * page. `place` decides which: with a chapter, the list, the paths and the texts are those of the
 * chapter, otherwise those of the program. A click on a card ends in `play`, which opens the drill
 * or tells why it cannot be opened.
 */
import type { AppId } from "../../../../core/AppId";
import { displaySimpleSnack } from "../../../../core/snacks";
import type { CustomProgramDrill } from "../../../../drills/custom/CustomProgramDrill";
import type { ListItemProps } from "../../../../frame/lists/EditableCard";
import { useAppNavigate } from "../../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../../frame/useTexts";
import type { ProgramPlace } from "../../../../training/programs/checkForIntegrity";
import { DrillList } from "../../../../training/programs/DrillList";
import { isChapterUnlocked } from "../../../../training/programs/programProgress";
import { useLockedDrillDialog } from "../../../drills/lists/useLockedDrillDialog";
import { describeDeletedDrills } from "../../displayUndoSnack";
import { getProgramDrillPath, getProgramLeaderboardPath } from "../../../../frame/navigation/programPaths";
import { useCustomPrograms } from "../useCustomPrograms";
import { ProgramDrillCard } from "./ProgramDrillCard";
import { ProgramListPage } from "./ProgramListPage";
import { useListMode } from "./useListMode";

/** The drills of a chapter, or of a program without chapters. */
export function CustomProgramDrillList({ app, place }: { app: AppId; place: ProgramPlace }) {
  const { program, chapter } = place;
  const [programUid, chapterUid] = [program.uid, chapter?.uid];
  const { getString, formatString } = useTexts(app);
  const navigate = useAppNavigate();
  const helper = useCustomPrograms(app);
  const scores = helper.getScores(programUid);
  const list = new DrillList(helper, programUid, chapterUid);
  const mode = useListMode(app, programUid);
  // The lock belongs to the chapter, so all its cards share it. Drills of a program without
  // chapters are never locked here, nor are any in change mode.
  const isLocked = mode !== "change" && chapter !== undefined && !isChapterUnlocked(program, chapter, scores);
  const explainLock = useLockedDrillDialog(
    "dialog_locked_custom_program_drill_locked_progression_bought",
    program.getRequiredStars(),
  );

  // Further parts of the path follow the uid, as "edit" does. For a drill still to be made, "new"
  // stands in the place of the uid.
  const goToDrill = (uid: string, ...below: string[]) =>
    navigate(getProgramDrillPath(app, programUid, chapterUid, uid, ...below));
  // The lock comes first, so an unreadable drill in a locked chapter brings up the dialog about
  // the lock. A uid that the list no longer holds finds no drill and ends with the message for
  // unreadable ones.
  const play = (uid: string) => {
    const drill = list.getItems().find((item) => item.uid === uid);
    if (isLocked) explainLock();
    else if (drill?.isReadable(app)) goToDrill(uid);
    else displaySimpleSnack(getString("custom_program_drill_unreadable", "custom_training"));
  };

  const max = list.maxLength;
  // The keys in both branches must stay the same, as the page and the undo offer look them up by
  // name.
  const texts = {
    add: getString("add_custom_program_drill", "custom_training"),
    deleted: (count: number) => describeDeletedDrills(app, count),
    ...(chapter
      ? {
          empty: getString("custom_program_chapter_without_drills", "custom_training"),
          full: formatString("error_snack_max_drills_chapters", "custom_training", { max }),
          gone: getString("custom_program_chapter_unavailable", "custom_training"),
        }
      : {
          empty: getString("custom_program_without_drills", "custom_training"),
          full: formatString("error_snack_max_drills_no_chapters", "custom_training", { max }),
          gone: getString("custom_program_unavailable", "custom_training"),
        }),
  };
  // A drill without a result counts as 0 stars and 0 points. That differs from undefined, which
  // stands for a program that does not count them: a new drill in a program with scoring gets a
  // score of 0.
  const drawCard = ({ uid, customDrillString }: CustomProgramDrill, item: ListItemProps) => {
    const { stars = 0, score = 0 } = scores.getScore(uid) ?? {};
    return (
      <ProgramDrillCard
        key={uid}
        {...item}
        app={app}
        drillString={customDrillString}
        locked={isLocked}
        stars={program.areStarsEnabled() ? stars : undefined}
        score={program.scoring ? score : undefined}
        leaderboardPath={
          program.areLeaderboardsEnabled() ? getProgramLeaderboardPath(app, programUid, chapterUid, uid) : undefined
        }
      />
    );
  };
  return (
    <ProgramListPage
      app={app}
      place={place}
      type="drills"
      list={list}
      texts={texts}
      onOpen={play}
      onEdit={(uid) => goToDrill(uid, "edit")}
      onAdd={() => goToDrill("new")}
      drawCard={drawCard}
    />
  );
}
