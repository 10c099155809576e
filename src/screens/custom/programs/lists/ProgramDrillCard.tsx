/*
 * Draws one drill of a program as a card, with its texts, result, icon and a way to the
 * leaderboard. It is memoized, so it is drawn again only when a prop, the note naming or something
 * else that its hooks watch has changed. The drill is rebuilt from `drillString`, which makes a
 * change in its content show up as a changed prop.
 */
import { memo, useMemo } from "react";
import { useStore } from "zustand";
import type { AppId } from "../../../../core/AppId";
import { SettingsStore } from "../../../../core/stores/SettingsStore";
import { CustomProgramDrill } from "../../../../drills/custom/CustomProgramDrill";
import { EditableCard, type ListItemProps } from "../../../../frame/lists/EditableCard";
import { useAppNavigate } from "../../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../../frame/useTexts";
import { getNoteNaming } from "../../../../training/describe/describeCustomDrill";
import { getProgramDrillTexts } from "../../../../training/programs/programDrillTexts";
import { CustomDrillIcon } from "../../CustomDrillIcon";

interface ProgramDrillCardProps extends ListItemProps {
  app: AppId;
  /** Not the drill's record, which changes in place. */
  drillString: string;
  locked: boolean;
  /** Undefined in a program without them; so is the score. */
  stars: number | undefined;
  score: number | undefined;
  leaderboardPath: string | undefined;
}

/** The card of a program's drill. For one that cannot be read it says so, and offers everything but to edit it. */
export const ProgramDrillCard = memo(function ProgramDrillCard(props: ProgramDrillCardProps) {
  // What remains in `item`, `locked` included, goes to the card as it is.
  const { app, drillString, stars, score, leaderboardPath, ...item } = props;
  const { uid, index } = item;
  const { getString, formatString } = useTexts(app);
  const navigate = useAppNavigate();
  const naming = useStore(SettingsStore, (settings) => getNoteNaming(app, settings));
  // Selecting or moving the card leaves both values alone, so the drill is reused.
  const drill = useMemo(() => new CustomProgramDrill(uid, drillString), [uid, drillString]);
  const { title, description } = getProgramDrillTexts(app, drill, naming);
  const number = formatString("drill_number", "general", { number: index + 1 });
  // Must stay below the hooks, which React needs in the same order on every render, and above
  // `getCustomDrill`, which is called for readable drills only.
  if (!drill.isReadable(app)) return <EditableCard {...item} number={number} title={title} text={description} />;
  return (
    <EditableCard
      {...item}
      number={number}
      title={title}
      text={description}
      stars={stars}
      score={score}
      scoreLabel={getString("score_text_only", "general")}
      onScoreClick={leaderboardPath ? () => navigate(leaderboardPath) : undefined}
      rightIcon={<CustomDrillIcon drill={drill.getCustomDrill(app)} />}
      editButton="edit"
    />
  );
});
