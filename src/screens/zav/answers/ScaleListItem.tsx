import { buildStringForDisplay } from "../../../core/texts/displayMarkup";
import { RichText } from "../../../frame/RichText";
import { getScaleMarkup } from "../../../music/pitch/getScaleMarkup";
import type { Scale } from "../../../music/pitch/Scale";

interface ScaleListItemProps {
  scale: Scale;
  onClick: () => void;
}

export function ScaleListItem({ scale, onClick }: ScaleListItemProps) {
  return (
    <button
      type="button"
      className="ScaleListItem"
      onClick={(event) => {
        // What lies behind the list takes clicks too.
        event.stopPropagation();
        onClick();
      }}
      // Clicking leaves the focus where it is. Else the space bar, which goes on in a drill, would answer again.
      onMouseDown={(event) => event.preventDefault()}
    >
      <span className="ScaleListItem__Content">
        <RichText markup={buildStringForDisplay(getScaleMarkup(scale.getType()))} />
      </span>
    </button>
  );
}
