import type { AppId } from "../../../../core/AppId";
import type { ProgramForm } from "../../../../training/programs/programForm";

/** What each section of the program editor works with. */
export interface ProgramFormProps {
  app: AppId;
  form: ProgramForm;
  change: (fields: Partial<ProgramForm>) => void;
}
