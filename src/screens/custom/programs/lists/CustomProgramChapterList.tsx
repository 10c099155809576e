/*
 * Shows the chapters of a program as cards on the shared list page. It supplies what is particular
 * to chapters, namely the list, the texts, the name dialogs and the drawing of a card, and leaves
 * selecting, moving, pasting and deleting to `ProgramListPage`. Opening a chapter leads to its
 * drills.
 */
import type { AppId } from "../../../../core/AppId";
import type { CustomProgram } from "../../../../drills/custom/CustomProgram";
import type { CustomProgramChapter } from "../../../../drills/custom/CustomProgramChapter";
import { EditableCard, type ListItemProps } from "../../../../frame/lists/EditableCard";
import { useAppNavigate } from "../../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../../frame/useTexts";
import { ChapterList } from "../../../../training/programs/ChapterList";
import {
  getChapter5StarsCompletion,
  getChapterCompletion,
  isChapterUnlocked,
} from "../../../../training/programs/programProgress";
import { getDrillListPath } from "../../../../frame/navigation/programPaths";
import { useCustomPrograms } from "../useCustomPrograms";
import { ProgramListPage } from "./ProgramListPage";
import { useChapterNameDialogs } from "./useChapterNameDialogs";

/** A locked chapter opens like any other: it is its drills that do not. */
export function CustomProgramChapterList({ app, program }: { app: AppId; program: CustomProgram }) {
  const { getString, formatString } = useTexts(app);
  const navigate = useAppNavigate();
  const helper = useCustomPrograms(app);
  const scores = helper.getScores(program.uid);
  // The dialogs and the page get the same list, so adding and renaming work on the chapters that
  // are shown.
  const list = new ChapterList(helper, program.uid);
  const { addChapter, renameChapter } = useChapterNameDialogs(app, list);

  const texts = {
    add: getString("add_custom_program_chapter", "custom_training"),
    empty: getString("custom_program_without_chapters", "custom_training"),
    full: formatString("error_snack_max_chapters", "custom_training", { max: list.maxLength }),
    gone: getString("custom_program_unavailable", "custom_training"),
    // The count only chooses between singular and plural and is not put into the text.
    deleted: (count: number) =>
      count === 1
        ? getString("snack_message_chapter_deleted", "custom_training")
        : getString("snack_message_chapters_deleted", "custom_training"),
  };
  // The number follows from the place in the list, so index 0 is chapter 1 and a move renumbers
  // the cards, while the uid as key keeps each card with its chapter. In change mode no card is
  // drawn as locked.
  const drawCard = (chapter: CustomProgramChapter, item: ListItemProps) => {
    // Only a full 100 earns the tag, and it does so even in a program that does not display its
    // progression.
    const isPerfect = getChapter5StarsCompletion(program, chapter, scores) === 100;
    // A click on its card only selects it.
    const isToBeFilled = item.mode === "change" && chapter.drills.length === 0;
    return (
      <EditableCard
        key={item.uid}
        {...item}
        number={formatString("chapter_number", "general", { number: item.index + 1 })}
        title={chapter.name}
        text={isToBeFilled ? getString("custom_program_chapter_hint", "custom_training") : undefined}
        progression={program.isProgressionDisplayed() ? getChapterCompletion(program, chapter, scores) : undefined}
        progressionTag={isPerfect ? getString("card_perfect", "general") : undefined}
        locked={item.mode !== "change" && !isChapterUnlocked(program, chapter, scores)}
        editButton="rename"
      />
    );
  };
  // Editing a chapter means renaming it in a dialog, without leaving the page.
  return (
    <ProgramListPage
      app={app}
      place={{ program }}
      type="chapters"
      list={list}
      texts={texts}
      onOpen={(uid) => navigate(getDrillListPath(app, program.uid, uid))}
      onEdit={renameChapter}
      onAdd={addChapter}
      drawCard={drawCard}
    />
  );
}
