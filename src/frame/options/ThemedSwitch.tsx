import Switch, { type SwitchProps } from "@mui/material/Switch";
import "./ThemedSwitch.css";

/** The toolkit's switch in greys of its own, so that a page of settings stays calm. */
export const ThemedSwitch = (props: SwitchProps) => <Switch {...props} className="ThemedSwitch" color="default" />;
