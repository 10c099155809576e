import type { ReactNode } from "react";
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
  /** Asked at every draw. */
  getDueWizard: (displayOnceItems: AppDataState["displayOnceItems"]) => WizardDefinition | undefined;
  children: ReactNode;
}

/** Shows a tutorial that is due in place of its children, which do not exist meanwhile: no key or sound reaches them. */
export function WizardGate({ app, getDueWizard, children }: WizardGateProps) {
  const displayOnceItems = useStore(getAppDataStore(app), (state) => state.displayOnceItems);
  const hasTexts = useStore(TransientStore, (state) => state.translationHelperStatus === TranslationHelperStatus.Ready);
  const wizard = hasTexts ? getDueWizard(displayOnceItems) : undefined;
  if (!wizard) return children;
  return (
    <SoundBankLoadingGate>
      <Wizard key={[app, ...wizard.wizardIDs].join()} wizard={wizard} />
    </SoundBankLoadingGate>
  );
}
