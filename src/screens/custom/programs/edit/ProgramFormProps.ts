import type { AppId } from "../../../../core/AppId";
import type { ProgramForm } from "../../../../training/programs/programForm";

/** The properties of each section of the program editor. */
export interface ProgramFormProps {
  app: AppId;
  form: ProgramForm;
  change: (fields: Partial<ProgramForm>) => void;
}
