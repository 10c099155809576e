import Slider, { type SliderProps } from "@mui/material/Slider";
import type { KeyboardEvent } from "react";
import "./NeutralSlider.css";

/** The toolkit's slider in grey instead of the app's colour. */
export function NeutralSlider(props: SliderProps) {
  const onKeyDownCapture = (event: KeyboardEvent<HTMLElement>) => {
    if (!event.altKey || !event.key.startsWith("Arrow")) return props.onKeyDownCapture?.(event);
    // The toolkit would move the thumb. With Alt the arrows mean Back and Forward, so the shortcuts get them.
    event.preventDefault();
    event.stopPropagation();
    window.dispatchEvent(new window.KeyboardEvent("keydown", event.nativeEvent));
  };
  return <Slider {...props} className="NeutralSlider" onKeyDownCapture={onKeyDownCapture} />;
}
