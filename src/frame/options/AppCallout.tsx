import { InformationIcon } from "../icons/InformationIcon";
import { RichText } from "../RichText";
import "./AppCallout.css";

interface AppCalloutProps {
  /** Markup. */
  text: string;
}

/** A hint in a box of its own, as wide as the rows around it. */
export function AppCallout({ text }: AppCalloutProps) {
  return (
    <aside className="AppCallout">
      <InformationIcon />
      <p className="AppCallout__Content">
        <RichText markup={text} />
      </p>
    </aside>
  );
}
