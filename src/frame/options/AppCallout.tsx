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
  /** Shown first of the three; the text, which is markup, comes last. */
  content?: ReactNode;
  children?: ReactNode;
  text?: string;
  type?: AppCalloutType;
  noIcon?: boolean;
  minWidth?: number;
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
