import { formatGrouped } from "../../../../core/texts/formatNumbers";
import { useStore } from "zustand";
import type { AppId } from "../../../../core/AppId";
import { DataStore } from "../../../../core/stores/DataStore";
import { TransientStore } from "../../../../core/stores/TransientStore";
import { getActionBarColor } from "../../../../drills/custom/customProgramColors";
import { getCustomProgramImageUrl } from "../../../../drills/custom/customProgramImages";
import { ScoreIcon } from "../../../../frame/icons/ScoreIcon";
import { useAppNavigate } from "../../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../../frame/useTexts";
import type { ProgramPlace } from "../../../../training/programs/checkForIntegrity";
import { getTotalScore } from "../../../../training/programs/programProgress";
import { EditModeButton } from "../EditModeButton";
import { getProgramLeaderboardPath, getProgramPath } from "../../../../frame/navigation/programPaths";
import { ShareIconButton } from "../ShareIconButton";
import { useCustomPrograms } from "../useCustomPrograms";
import { useEditMode } from "../useEditMode";

/** The header over a program, or over one of its chapters. */
export function useProgramHeader(app: AppId, { program, chapter }: ProgramPlace) {
  const { getString, formatString } = useTexts(app);
  const navigate = useAppNavigate();
  const helper = useCustomPrograms(app);
  const isEditing = useEditMode(app);
  const theme = useStore(TransientStore, (state) => state.theme);
  const userUid = useStore(DataStore, (state) => state.user.uid);
  const isCreator = helper.getEditableProgram(program.uid) !== undefined;

  const score = getTotalScore(chapter?.drills ?? program.getAllDrills(), helper.getScores(program.uid));
  const openLeaderboard = () => navigate(getProgramLeaderboardPath(app, program.uid, chapter?.uid));
  return {
    app,
    theme,
    title: chapter
      ? formatString("chapter_number", "general", { number: program.getChapterNumber(chapter.uid) })
      : program.getDisplayName(userUid),
    color: getActionBarColor(program.color),
    imagePath: getCustomProgramImageUrl(program, app),
    // The title and the buttons are white, and so may be a picture of the user's own.
    imageOverlayColor: program.customImage ? "#000000" : undefined,
    imageOverlayOpacity: 0.45,
    rightText: program.scoring ? formatString("score", "general", { score: formatGrouped(score) }) : undefined,
    rightTextIcon: <ScoreIcon />,
    onRightTextClick: program.areLeaderboardsEnabled() ? openLeaderboard : undefined,
    additionalIcons: (
      <>
        {/* A member gets into edit mode on the home or by a double click, and needs a way out. */}
        {(isCreator || isEditing) && <EditModeButton app={app} />}
        {isCreator && (
          <ShareIconButton
            tooltip={getString("custom_program_share_screen_title", "custom_training")}
            onClick={() => navigate(getProgramPath(app, program.uid, "share"))}
          />
        )}
      </>
    ),
  };
}
