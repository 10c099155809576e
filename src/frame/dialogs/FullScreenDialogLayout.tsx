import { useEffect, useRef, type ReactNode } from "react";
import { getImageUrl } from "../../core/appPaths";
import { namedByHeading, useWindowTitle } from "../header/screenName";
import "./FullScreenDialogLayout.css";

/** A page of its own for somebody who is not in the suite yet: what to read and do, beside a picture. */
export function FullScreenDialogLayout({ children }: { children: ReactNode }) {
  useWindowTitle();
  const main = useRef<HTMLElement>(null);
  useEffect(() => main.current?.focus(), []);
  return (
    <div className="FullScreenDialogLayout__Container">
      <div className="FullScreenDialogLayout">
        <main ref={main} tabIndex={-1} {...namedByHeading} className="FullScreenDialogLayout__MainPanel">
          <div className="FullScreenDialogLayout__Content">{children}</div>
        </main>
        <div
          className="FullScreenDialogLayout__RightPanel"
          style={{ backgroundImage: `url("${getImageUrl("suite_background.jpg")}")` }}
        />
      </div>
    </div>
  );
}
