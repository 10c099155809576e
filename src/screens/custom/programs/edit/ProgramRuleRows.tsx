import { SliderOption } from "../../../../frame/options/SliderOption";
import { SwitchOption } from "../../../../frame/options/SwitchOption";
import { useTexts } from "../../../../frame/useTexts";
import type { ProgramFormProps } from "./ProgramFormProps";

/** Every finished drill has one star, so the slider goes from none straight to two. */
const starsOnSlider = [0, 2, 3, 4, 5];
const sliderLabels = Object.fromEntries(starsOnSlider.map((stars, position) => [position, String(stars)]));

/** How a program is laid out, scored and unlocked. A row is disabled while one that it depends on is off. */
export function ProgramRuleRows({ app, form, change }: ProgramFormProps) {
  const { getString, formatString } = useTexts(app);
  const { withChapters, scoring, requiredStars } = form;
  const hasStars = scoring && form.stars;
  const hasProgression = withChapters && hasStars && requiredStars > 0;

  const texts = (rule: string, isOn: boolean) => ({
    title: getString(`custom_program_${rule}`, "custom_training"),
    description: formatString(`custom_program_${rule}_${isOn ? "enabled" : "disabled"}`, "custom_training", {
      stars: requiredStars,
    }),
  });
  const switchRow = (rule: string, value: boolean, isEnabled: boolean, onChange: (value: boolean) => void) => (
    <SwitchOption {...texts(rule, value)} value={value} disabled={!isEnabled} smallerDescription onChange={onChange} />
  );
  return (
    <>
      {switchRow("with_chapters", withChapters, true, (isOn) => change({ withChapters: isOn }))}
      {switchRow("scoring", scoring, true, (isOn) => change({ scoring: isOn }))}
      {switchRow("leaderboards", form.leaderboards, scoring, (isOn) => change({ leaderboards: isOn }))}
      {switchRow("stars", form.stars, scoring, (isOn) => change({ stars: isOn }))}
      <SliderOption
        {...texts("required_stars", requiredStars > 0)}
        value={Math.max(0, starsOnSlider.indexOf(requiredStars))}
        min={0}
        max={starsOnSlider.length - 1}
        step={1}
        overrideValueLabels={sliderLabels}
        disabled={!hasStars}
        onChange={(position) => change({ requiredStars: starsOnSlider[position]! })}
      />
      {switchRow("free_progression", !form.progressiveUnlocking, hasProgression, (isOn) =>
        change({ progressiveUnlocking: !isOn }),
      )}
      {switchRow("display_progression", form.displayProgression, hasProgression, (isOn) =>
        change({ displayProgression: isOn }),
      )}
    </>
  );
}
