import { isBlank } from "../../../protocol/isBlank";
import type { AppId } from "../../core/AppId";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import type { CustomProgramFormValues } from "../../core/stores/CustomProgramFormValues";
import { CustomProgram } from "../../drills/custom/CustomProgram";

export type ProgramTexts = Readonly<Pick<CustomProgram, "name" | "altName" | "description" | "altDescription">>;

/** The creator's choices for a program as a whole. A switch keeps its position here while it has no effect. */
export type ProgramForm = ProgramTexts & CustomProgramFormValues;

export function getProgramForm(program: CustomProgram): ProgramForm {
  const { name, altName, description, altDescription } = program;
  return { name, altName, description, altDescription, ...getChoices(program) };
}

/** The form for a new program, with the choices that the last form was left with. */
export function getNewProgramForm(app: AppId): ProgramForm {
  return { ...getProgramForm(new CustomProgram(app)), ...getAppDataStore(app).getState().customProgramFormValues };
}

/** For the next new program. An uploaded picture belongs to one program, like the texts. */
export function storeCustomProgramFormValues(app: AppId, form: ProgramForm): void {
  const image = form.customImage ? new CustomProgram(app).image : form.image;
  const values = { ...getChoices(form), image, customImage: false };
  getAppDataStore(app).dispatch({ type: "SetCustomProgramFormValues", payload: { values } });
}

/** The texts that are missing and that a program cannot do without, in the order of the form. */
export function getMissingTexts(form: ProgramForm): (keyof ProgramTexts)[] {
  return (["name", "description"] as const).filter((key) => isBlank(form[key]));
}

/** Switches off every rule that depends on one that is off. */
export function normalizeProgramForm(app: AppId, form: ProgramForm): ProgramForm {
  const rules = Object.assign(new CustomProgram(app), form);
  return {
    ...form,
    leaderboards: rules.areLeaderboardsEnabled(),
    stars: rules.areStarsEnabled(),
    requiredStars: rules.getRequiredStars(),
    progressiveUnlocking: form.withChapters && rules.isProgressivelyUnlocked(),
    displayProgression: form.withChapters && rules.isProgressionDisplayed(),
  };
}

/** Whether saving would delete the results that anybody has in the program. */
export function costsResults(program: CustomProgram, { scoring, stars }: ProgramForm): boolean {
  return program.scoring && (!scoring || stars !== program.stars);
}

/** Whether saving would delete chapters, with their names and what was grouped in them. */
export function costsChapters(program: CustomProgram, { withChapters }: ProgramForm): boolean {
  return program.withChapters && !withChapters && program.chapters.length > 0;
}

function getChoices(source: CustomProgramFormValues): CustomProgramFormValues {
  return {
    color: source.color,
    image: source.image,
    customImage: source.customImage,
    withChapters: source.withChapters,
    scoring: source.scoring,
    leaderboards: source.leaderboards,
    stars: source.stars,
    requiredStars: source.requiredStars,
    progressiveUnlocking: source.progressiveUnlocking,
    displayProgression: source.displayProgression,
  };
}
