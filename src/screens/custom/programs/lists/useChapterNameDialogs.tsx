import { isBlank } from "../../../../../protocol/isBlank";
import type { AppId } from "../../../../core/AppId";
import { displaySimpleSnack } from "../../../../core/snacks";
import { CustomProgramChapter } from "../../../../drills/custom/CustomProgramChapter";
import { TextFieldDialog } from "../../../../frame/dialogs/TextFieldDialog";
import { useDialog } from "../../../../frame/dialogs/useDialog";
import { useTexts } from "../../../../frame/useTexts";
import type { ChapterList } from "../../../../training/programs/ChapterList";

type Wording = Readonly<Record<"title" | "text" | "confirmLabel", string>>;

/** Gives the ways to ask for a chapter's name and to store it. */
export function useChapterNameDialogs(app: AppId, list: ChapterList) {
  const { getString } = useTexts(app);
  const [uid, open, close] = useDialog();

  const ask = (wording: Wording, presentName: string, onName: (name: string) => void) => {
    const confirm = (typed: string) => {
      const name = CustomProgramChapter.cleanString(typed);
      if (isBlank(name)) {
        return displaySimpleSnack(getString("custom_program_name_length_error", "custom_training"));
      }
      close(uid);
      // Another device may have renamed the chapter since the dialog opened.
      if (name !== presentName) onName(name);
    };
    const children = (
      <TextFieldDialog
        {...wording}
        initialValue={presentName}
        maxLength={CustomProgramChapter.NAME_MAXIMUM_LENGTH}
        onCancel={() => close(uid)}
        onConfirm={confirm}
      />
    );
    open({ uid, children, minWidth: 440 });
  };

  const addChapter = () => {
    const wording = {
      title: getString("custom_program_chapter_name_title", "custom_training"),
      text: getString("custom_program_chapter_name_text", "custom_training"),
      confirmLabel: getString("dialog_create", "custom_training"),
    };
    ask(wording, "", (name) => list.add(name));
  };
  const renameChapter = (chapterUid: string) => {
    const wording = {
      title: getString("custom_program_chapter_rename_title", "custom_training"),
      text: getString("custom_program_chapter_rename_text", "custom_training"),
      confirmLabel: getString("dialog_rename", "custom_training"),
    };
    const find = () => list.getItems().find((item) => item.uid === chapterUid);
    ask(wording, find()?.name ?? "", (name) => {
      // Another device may have deleted the chapter while the name was being typed.
      if (find()) list.rename(chapterUid, name);
      else displaySimpleSnack(getString("custom_program_chapter_unavailable", "custom_training"));
    });
  };
  return { addChapter, renameChapter };
}
