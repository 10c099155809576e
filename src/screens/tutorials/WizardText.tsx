import { nameKeysOfPlatform } from "../../core/KeyboardShortcut";
import { keepChainsWhole } from "../../core/texts/displayMarkup";
import { nlToBr } from "../../core/utils/texts";
import { RichText } from "../../frame/RichText";

/** A text of a tutorial, with its markup. What follows a line break is a paragraph, whose lines are balanced apart. */
export function WizardText({ text, id }: { text: string; id?: string }) {
  const paragraphs = nlToBr(nameKeysOfPlatform(text)).split("<br />");
  return (
    <div id={id} className="Wizard__Page__Text">
      {paragraphs.map((markup, index) => (
        <p key={index}>
          <RichText markup={keepChainsWhole(markup)} />
        </p>
      ))}
    </div>
  );
}
