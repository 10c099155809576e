import type { ReactNode } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { WizardText } from "./WizardText";

/** A page of a tutorial. This one only shows its words; pages that draw or sound derive from it. */
export class WizardPage {
  /** Whether it is the page that the user is on. */
  isSelected = false;

  constructor(
    readonly text?: string,
    readonly title?: string,
    /** It takes the place of the illustration too. */
    readonly isFullSizeLayout = false,
  ) {}

  /** All pages are drawn when the tutorial opens, before the first is selected, and again in another theme. */
  getContent(_theme: ThemeMode): ReactNode {
    return (
      <>
        {this.title && <h2 className="Wizard__Page__Title">{this.title}</h2>}
        {this.text && <WizardText text={this.text} />}
      </>
    );
  }

  /** `firstTime` is false when the user comes back to the page. */
  onSelected(_firstTime: boolean): void {
    this.isSelected = true;
  }

  onDeselected(): void {
    this.isSelected = false;
  }

  /** The tutorial closes. Only pages that were selected at some time are told. */
  onWizardStop(): void {
    this.isSelected = false;
  }
}
