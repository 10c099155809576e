import type { AppId } from "../../core/AppId";
import { getImageUrl } from "../../core/appPaths";
import { ThemeMode } from "../../core/theme/ThemeMode";
import "./WizardIllustration.css";

/** How far each cloud rises from the first page to the end, in percent of the picture. The nearest rises most. */
const cloudRises = [2, 5, 10];

interface WizardIllustrationProps {
  app: AppId;
  theme: ThemeMode;
  scale: number;
  opacity: number;
  /** From 0 on the first page to 1 at the end. */
  progress: number;
}

export function WizardIllustration({ app, theme, scale, opacity, progress }: WizardIllustrationProps) {
  const shade = theme === ThemeMode.Dark ? "dark" : "light";
  return (
    <div className="Wizard__Illustration" style={{ scale, opacity }}>
      <img className="Wizard__Halo" src={getImageUrl(`wizard_halo-${shade}.png`)} alt="" />
      <img src={getImageUrl(`wizard-${shade}.svg`, app)} alt="" />
      {cloudRises.map((rise, index) => (
        <img
          key={rise}
          src={getImageUrl(`wizard_cloud${index + 1}-${shade}.svg`)}
          style={{ translate: `0 ${-progress * rise}%` }}
          alt=""
        />
      ))}
    </div>
  );
}
