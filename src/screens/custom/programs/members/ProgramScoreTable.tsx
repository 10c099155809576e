import { useRef, type ReactNode } from "react";
import { useStore } from "zustand";
import type { ProgramScores } from "../../../../account/leaderboards/fetchProgramScores";
import type { AppId } from "../../../../core/AppId";
import { DataStore } from "../../../../core/stores/DataStore";
import { formatGrouped } from "../../../../core/texts/formatNumbers";
import type { Texts } from "../../../../core/texts/getTexts";
import { listNumbers } from "../../../../core/utils/listNumbers";
import type { CustomProgram } from "../../../../drills/custom/CustomProgram";
import { CustomProgramScores } from "../../../../drills/custom/CustomProgramScores";
import { useHasComeNear } from "../../../../frame/lists/useHasComeNear";
import { useAppNavigate } from "../../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../../frame/useTexts";
import type { ProgramPlace } from "../../../../training/programs/checkForIntegrity";
import { LeaderboardArray } from "../../../leaderboards/LeaderboardArray";
import { LeaderboardArrayRow } from "../../../leaderboards/LeaderboardArrayRow";
import { getMemberResultsPath } from "../../../../frame/navigation/programPaths";

const leastNumberOfRows = 6;
const rowsPerGroup = 60;
const rowHeight = 33;
/** Keeps an empty row as high as the others. */
const blank = "\u00a0";

interface ProgramScoreTableProps {
  app: AppId;
  place: ProgramPlace;
  /** Given when the table shows the results of one member. */
  memberName?: string;
  scores?: ProgramScores;
  /** Takes the place of results that could not be loaded. */
  failure?: ReactNode;
}

interface Row {
  label: string;
  stars: number;
  score?: number;
  bold?: boolean;
  onClick?: () => void;
}

/** Member by member, or for one member drill by drill. */
export function ProgramScoreTable({ app, place, memberName, scores = [], failure }: ProgramScoreTableProps) {
  const { program } = place;
  const texts = useTexts(app);
  const navigate = useAppNavigate();
  const ownUid = useStore(DataStore, (state) => state.user.uid);
  const isOfOneMember = memberName !== undefined;
  const hasStars = program.areStarsEnabled() && (isOfOneMember || place.drill !== undefined);
  const rows: Row[] =
    scores instanceof CustomProgramScores
      ? listDrillRows(program, scores, texts)
      : scores.map(({ userUID, userName, stars, score }) => ({
          label: userName,
          stars,
          score,
          bold: userUID === ownUid,
          onClick: () => navigate(getMemberResultsPath(app, program.uid, userUID, userName)),
        }));
  const numberOfRows = Math.max(leastNumberOfRows, isOfOneMember ? program.getNumberOfDrills() : rows.length);
  return (
    <LeaderboardArray
      title={program.getDisplayName(ownUid)}
      subtitle={memberName ?? describePlace(place, texts)}
      leftColumnTitle={isOfOneMember ? "" : texts.getString("custom_program_leaderboard_name", "general")}
      isCustomProgramLeaderboard
      is3Cols={hasStars}
      failure={failure}
    >
      {listNumbers(Math.ceil(numberOfRows / rowsPerGroup)).map((group) => {
        const start = (group - 1) * rowsPerGroup;
        const length = Math.min(rowsPerGroup, numberOfRows - start);
        return <RowGroup key={group} rows={rows} start={start} length={length} hasStars={hasStars} />;
      })}
    </LeaderboardArray>
  );
}

/** A program may have thousands of members, which would take seconds to draw: far from the view, a gap stands in. */
function RowGroup({
  rows,
  start,
  length,
  hasStars,
}: {
  rows: Row[];
  start: number;
  length: number;
  hasStars: boolean;
}) {
  const gap = useRef<HTMLTableRowElement>(null);
  if (!useHasComeNear(gap, start > 0)) return <tr ref={gap} style={{ height: length * rowHeight }} />;
  return Array.from({ length }, (_, index) => {
    const row = rows[start + index];
    const score = row?.score === undefined ? blank : formatGrouped(row.score);
    return (
      <LeaderboardArrayRow
        key={index}
        col1Value={row?.label ?? blank}
        col2Value={hasStars ? (row?.stars ?? blank) : score}
        col3Value={hasStars ? score : undefined}
        bold={row?.bold}
        onCol1Click={row?.onClick}
      />
    );
  });
}

function listDrillRows(program: CustomProgram, scores: CustomProgramScores, { formatString }: Texts): Row[] {
  const labels = program.withChapters
    ? program.chapters.flatMap(({ drills }, chapter) => drills.map((_, drill) => `${chapter + 1}.${drill + 1}`))
    : listNumbers(program.drills.length);
  return program.getAllDrills().map((drill, index) => {
    // A member who has not synced since the drill was changed still has the old result on the server.
    const result = scores.getCurrentScore(drill);
    const label = formatString("drill_number", "general", { number: labels[index]! });
    return { label, stars: result?.stars ?? 0, score: result?.score };
  });
}

function describePlace({ program, chapter, drill }: ProgramPlace, { getString, formatString }: Texts): string {
  const chapterNumber = chapter ? program.getChapterNumber(chapter.uid) : 0;
  if (chapter && drill) {
    const numbers = { chapter: chapterNumber, drill: chapter.getDrillNumber(drill.uid) };
    return formatString("custom_program_leaderboard_chapter_drill", "general", numbers);
  }
  if (chapter) return formatString("chapter_number", "general", { number: chapterNumber });
  if (drill) return formatString("drill_number", "general", { number: program.getDrillNumber(drill.uid) });
  return getString("custom_program_leaderboard_global", "general");
}
