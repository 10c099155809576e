import ButtonBase from "@mui/material/ButtonBase";
import type { MouseEvent, ReactNode } from "react";
import { listNumbers } from "../../core/utils/listNumbers";
import { StarIcon } from "../../frame/icons/StarIcon";

interface LeaderboardArrayRowProps {
  col1Value: string | number;
  /** Beside a third column, a number here is a number of stars. */
  col2Value: string | number;
  col3Value?: string;
  /** Serves the whole row, but for the second column if that has a handler of its own. */
  onCol1Click?: () => void;
  onCol2Click?: () => void;
  /** Names the button of the second column, which may show nothing. */
  col2Label?: string;
  bold?: boolean;
}

export function LeaderboardArrayRow(props: LeaderboardArrayRowProps) {
  const { col1Value, col2Value, col3Value, onCol1Click, onCol2Click, col2Label, bold } = props;
  const hasThirdColumn = col3Value !== undefined;
  return (
    <tr
      className={`LeaderboardArray__Array__Row ${bold ? "LeaderboardArray__Array__Row--bold" : ""}`}
      onClick={onCol1Click}
    >
      <Cell onClick={onCol1Click}>
        <bdi>{col1Value}</bdi>
      </Cell>
      <Cell onClick={onCol2Click} label={col2Label}>
        {hasThirdColumn && typeof col2Value === "number" ? <Stars count={col2Value} /> : col2Value}
      </Cell>
      {hasThirdColumn && <Cell>{col3Value}</Cell>}
    </tr>
  );
}

function Cell({ onClick, label, children }: { onClick?: () => void; label?: string; children: ReactNode }) {
  if (!onClick) return <td>{children}</td>;
  const answerAlone = (event: MouseEvent) => {
    event.stopPropagation();
    onClick();
  };
  return (
    <td>
      <ButtonBase aria-label={label} onClick={answerAlone}>
        {children}
      </ButtonBase>
    </td>
  );
}

function Stars({ count }: { count: number }) {
  return (
    <span className="LeaderboardArray__Stars" role="img" aria-label={`${count} / 5`}>
      {listNumbers(5).map((star) => (
        <StarIcon key={star} color={star <= count ? "currentColor" : undefined} />
      ))}
    </span>
  );
}
