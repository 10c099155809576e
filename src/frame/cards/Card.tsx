import ButtonBase from "@mui/material/ButtonBase";
import { useId, useRef, type MouseEvent, type ReactNode } from "react";
import { useStore } from "zustand";
import { getImageUrl } from "../../core/appPaths";
import { TransientStore } from "../../core/stores/TransientStore";
import "./Card.css";
import { CardResults, type CardResultsProps } from "./CardResults";
import { PadlockIcon } from "../icons/PadlockIcon";
import { RichText } from "../RichText";
import { showSymbolName } from "../showSymbolName";

interface CardProps extends CardResultsProps {
  title: ReactNode;
  smallTitle?: boolean;
  /** A small line above the title. */
  number?: string;
  /** With markup. */
  text?: string;
  statusText?: string;
  /** The address of a picture across the top: 4 : 1, or 6 : 1 when small, 25 : 9 when large. */
  imagePath?: string;
  smallImage?: boolean;
  largeImage?: boolean;
  leftIcon?: ReactNode;
  rightIcon?: ReactNode;
  /** An emblem over the whole right edge. */
  fullHeightRightIcon?: ReactNode;
  /** Looks locked. What a click does then is up to whoever shows the card. */
  locked?: boolean;
  selected?: boolean;
  /** On its way to another place through the clipboard. */
  cut?: boolean;
  /** The colour of what is reached or selected. Without one, the card takes that of the list around it. */
  tint?: string;
  width?: number;
  onClick?: (event: MouseEvent) => void;
  disableRipple?: boolean;
  onDoubleClick?: (event: MouseEvent) => void;
  /** A bar under the card's content. */
  actionBar?: ReactNode;
}

/** One choice in a list: a level, a mode, a drill. */
export function Card(props: CardProps) {
  const { title, text, imagePath, tint, width = 600, onClick, onDoubleClick, actionBar } = props;
  const [numberId, titleId, textId] = [useId(), useId(), useId()];
  const hasFirstClick = useRef(false);
  const modifiers = [props.smallTitle && "smallTitle", props.selected && "selected", props.cut && "cut"].filter(
    Boolean,
  );
  // In a long list, the toolkit's buttons would take most of the time of a change of theme.
  const ClickArea = props.disableRipple ? "button" : ButtonBase;
  const aspectRatio = props.largeImage ? 25 / 9 : props.smallImage ? 6 : 4;
  return (
    <div
      className={["Card", ...modifiers.map((modifier) => `Card--${modifier}`)].join(" ")}
      style={{ width, "--tint": tint }}
    >
      <div className="Card__Body">
        {(onClick || onDoubleClick) && (
          // Beside the content, not around it: a card may hold a button of its own.
          <ClickArea
            type="button"
            className="Card__ClickArea"
            // The drills of a chapter often share their title.
            aria-labelledby={props.number ? `${numberId} ${titleId}` : titleId}
            aria-describedby={text ? textId : undefined}
            aria-pressed={props.selected}
            onMouseMove={showSymbolName}
            // The first click of a double click may have led to this screen, where the second must not open a card too.
            onClick={(event) => {
              if (event.detail > 1) return;
              hasFirstClick.current = true;
              onClick?.(event);
            }}
            onDoubleClick={(event) => hasFirstClick.current && onDoubleClick?.(event)}
          />
        )}
        {imagePath && <img className="Card__Image" src={imagePath} alt="" style={{ aspectRatio }} />}
        {props.fullHeightRightIcon && <div className="Card__FullHeightRightIcon">{props.fullHeightRightIcon}</div>}
        {props.locked && <Lock />}
        <div className="Card__Content">
          {props.leftIcon && <div className="Card__LeftIcon">{props.leftIcon}</div>}
          <div className="Card__Texts">
            {props.number && (
              <div className="Card__Number" id={numberId}>
                {props.number}
              </div>
            )}
            <h2 className="Card__Title" id={titleId}>
              {title}
            </h2>
            {text && (
              <p className="Card__Text" id={textId}>
                <RichText markup={text} />
              </p>
            )}
            {props.statusText && <p className="Card__Status">{props.statusText}</p>}
            <CardResults {...props} />
          </div>
          {props.rightIcon && <div className="Card__RightIcon">{props.rightIcon}</div>}
        </div>
      </div>
      {actionBar}
    </div>
  );
}

function Lock() {
  const theme = useStore(TransientStore, (state) => state.theme);
  const hatching = getImageUrl(`hatching_img-${theme}.png`);
  return (
    <div className="Card__Lock" style={{ backgroundImage: `url("${hatching}")` }}>
      <PadlockIcon />
    </div>
  );
}
