import { useState } from "react";
import { createPortal } from "react-dom";
import { Spinner } from "../../../frame/Spinner";
import "./WaitingScreen.css";

/** Veils the content of the `ContentLayout` that it stands in. The header stays in reach, and with it the way back. */
export function WaitingScreen({ text }: { text: string }) {
  const [anchor, setAnchor] = useState<Element | null>(null);
  // Beside what scrolls: inside it, the veil would scroll away.
  const area = anchor?.closest(".ContentLayout__ContentContainer");
  const veil = (
    <div className="WaitingScreen">
      <Spinner text={text} />
    </div>
  );
  return (
    <>
      <span ref={setAnchor} hidden />
      {area ? createPortal(veil, area) : veil}
    </>
  );
}
