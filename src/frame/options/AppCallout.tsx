import { memo, type CSSProperties, type ReactNode } from "react";
import { useStore } from "zustand";
import { TransientStore } from "../../core/stores/TransientStore";
import { InformationIcon } from "../icons/InformationIcon";
import { RichText } from "../RichText";
import "./AppCallout.css";

export enum AppCalloutType {
  Info = "info",
}

interface AppCalloutProps {
  /** Markup. Shown only when there is neither `content` nor children. */
  text?: string;
  /** Wins over the children. */
  content?: ReactNode;
  children?: ReactNode;
  type?: AppCalloutType;
  noIcon?: boolean;
  /** In pixels. */
  minWidth?: number;
  /** As wide as the rows around it, and not only as its content. */
  fullWidth?: boolean;
  style?: CSSProperties;
}

/** A hint in a box of its own. */
export const AppCallout = memo(function AppCallout(props: AppCalloutProps) {
  const { content, children, text, type = AppCalloutType.Info, noIcon, minWidth, fullWidth, style } = props;
  const theme = useStore(TransientStore, (state) => state.theme);
  return (
    <aside
      className={`AppCallout AppCallout--${type} AppCallout--${theme}`}
      style={{ minWidth, ...(fullWidth && { width: "100%", maxWidth: "none" }), ...style }}
    >
      {!noIcon && <InformationIcon />}
      <div className="AppCallout__Content">
        {content ?? children ?? (
          <p>
            <RichText markup={text ?? ""} />
          </p>
        )}
      </div>
    </aside>
  );
});
