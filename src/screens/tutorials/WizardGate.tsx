import { useState, type ReactNode } from "react";
import { useStore } from "zustand";
import type { AppId } from "../../core/AppId";
import type { AppDataState } from "../../core/stores/AppDataState";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { TransientStore } from "../../core/stores/TransientStore";
import { TranslationHelperStatus } from "../../core/texts/TranslationHelperStatus";
import { SoundBankLoadingGate } from "../../frame/SoundBankLoadingGate";
import { Wizard } from "./Wizard";
import type { WizardDefinition } from "./WizardDefinition";

interface WizardGateProps {
  app: AppId;
  /** Asked at every draw while no tutorial is open. */
  getDueWizard: (displayOnceItems: AppDataState["displayOnceItems"]) => WizardDefinition | undefined;
  children: ReactNode;
}

/**
 * Shows a tutorial that is due in place of its children, which do not exist meanwhile: no key or sound reaches them.
 * The tutorial stays until the user ends it, so the gate of another drill needs another `key`.
 */
export function WizardGate({ app, getDueWizard, children }: WizardGateProps) {
  const displayOnceItems = useStore(getAppDataStore(app), (state) => state.displayOnceItems);
  const hasTexts = useStore(TransientStore, (state) => state.translationHelperStatus === TranslationHelperStatus.Ready);
  // A tutorial that was called up again is still marked as seen in the cloud, and any sync brings that mark back.
  const [opened, setOpened] = useState<WizardDefinition>();
  const wizard = opened ?? (hasTexts ? getDueWizard(displayOnceItems) : undefined);
  if (!wizard) return children;
  if (!opened) setOpened(wizard);

  const end = () => {
    wizard.setAsDisplayed();
    setOpened(undefined);
  };
  return (
    <SoundBankLoadingGate>
      <Wizard key={wizard.wizardIDs.join()} wizard={wizard} onEnd={end} />
    </SoundBankLoadingGate>
  );
}
