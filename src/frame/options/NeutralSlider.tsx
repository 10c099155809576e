import Slider, { type SliderProps } from "@mui/material/Slider";
import "./NeutralSlider.css";

/** The toolkit's slider in grey instead of the app's colour. */
export const NeutralSlider = (props: SliderProps) => <Slider {...props} className="NeutralSlider" />;
