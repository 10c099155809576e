/*
 * Draws the rows that set the rules of a program. Each row shows a value from `form` and sends a
 * new one through `change`, touching its own field alone. A row whose conditions are not met is
 * disabled but keeps its value, so switching the scoring off and on again brings the former
 * choices back. Titles and descriptions come from one table with a text for on and one for off.
 */
import { SliderOption } from "../../../../frame/options/SliderOption";
import { SwitchOption } from "../../../../frame/options/SwitchOption";
import { useTexts } from "../../../../frame/useTexts";
import type { ProgramFormProps } from "./ProgramFormProps";

/** Every finished drill has one star, so the slider goes from none straight to two. */
const starsOnSlider = [0, 2, 3, 4, 5];
/**
 * Keyed by slider position, not by stars: position 1 is labelled "2" and position 4 is labelled
 * "5".
 */
const sliderLabels = Object.fromEntries(starsOnSlider.map((stars, position) => [position, String(stars)]));

const ruleTexts = {
  withChapters: {
    title: "custom_program_with_chapters",
    whenOn: "custom_program_with_chapters_enabled",
    whenOff: "custom_program_with_chapters_disabled",
  },
  scoring: {
    title: "custom_program_scoring",
    whenOn: "custom_program_scoring_enabled",
    whenOff: "custom_program_scoring_disabled",
  },
  leaderboards: {
    title: "custom_program_leaderboards",
    whenOn: "custom_program_leaderboards_enabled",
    whenOff: "custom_program_leaderboards_disabled",
  },
  stars: {
    title: "custom_program_stars",
    whenOn: "custom_program_stars_enabled",
    whenOff: "custom_program_stars_disabled",
  },
  requiredStars: {
    title: "custom_program_required_stars",
    whenOn: "custom_program_required_stars_enabled",
    whenOff: "custom_program_required_stars_disabled",
  },
  freeProgression: {
    title: "custom_program_free_progression",
    whenOn: "custom_program_free_progression_enabled",
    whenOff: "custom_program_free_progression_disabled",
  },
  displayProgression: {
    title: "custom_program_display_progression",
    whenOn: "custom_program_display_progression_enabled",
    whenOff: "custom_program_display_progression_disabled",
  },
} as const;

type Rule = keyof typeof ruleTexts;

/** The switches for a program's layout, scoring and unlocking. One is disabled while another that it needs is off. */
export function ProgramRuleRows({ app, form, change }: ProgramFormProps) {
  const { getString, formatString } = useTexts(app);
  const { withChapters, scoring, requiredStars } = form;
  // Each condition builds on the one before. With chapters, scoring and stars on but 0 required
  // stars, the slider can be moved while the two progression switches stay disabled.
  const hasStars = scoring && form.stars;
  const hasProgression = withChapters && hasStars && requiredStars > 0;

  // The slider has no on or off of its own, so its row counts as on when more than 0 stars are
  // required.
  const texts = (rule: Rule, isOn: boolean) => {
    const { title, whenOn, whenOff } = ruleTexts[rule];
    return {
      title: getString(title, "custom_training"),
      description: formatString(isOn ? whenOn : whenOff, "custom_training", { stars: requiredStars }),
    };
  };
  const switchRow = (rule: Rule, value: boolean, isEnabled: boolean, onChange: (value: boolean) => void) => (
    <SwitchOption {...texts(rule, value)} value={value} disabled={!isEnabled} smallerDescription onChange={onChange} />
  );
  // The slider works in positions: 3 required stars sit at position 2, and a move to position 4
  // stores 5. A number that it does not offer, such as 1, gives -1 from `indexOf` and is shown as
  // position 0, with the form unchanged until the slider moves. `freeProgression` is the opposite
  // of the stored `progressiveUnlocking`, hence the negation both on reading and on writing.
  return (
    <>
      {switchRow("withChapters", withChapters, true, (isOn) => change({ withChapters: isOn }))}
      {switchRow("scoring", scoring, true, (isOn) => change({ scoring: isOn }))}
      {switchRow("leaderboards", form.leaderboards, scoring, (isOn) => change({ leaderboards: isOn }))}
      {switchRow("stars", form.stars, scoring, (isOn) => change({ stars: isOn }))}
      <SliderOption
        {...texts("requiredStars", requiredStars > 0)}
        value={Math.max(0, starsOnSlider.indexOf(requiredStars))}
        min={0}
        max={starsOnSlider.length - 1}
        step={1}
        overrideValueLabels={sliderLabels}
        disabled={!hasStars}
        onChange={(position) => change({ requiredStars: starsOnSlider[position]! })}
      />
      {switchRow("freeProgression", !form.progressiveUnlocking, hasProgression, (isOn) =>
        change({ progressiveUnlocking: !isOn }),
      )}
      {switchRow("displayProgression", form.displayProgression, hasProgression, (isOn) =>
        change({ displayProgression: isOn }),
      )}
    </>
  );
}
