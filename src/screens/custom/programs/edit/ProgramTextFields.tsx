/*
 * Draws the text inputs of the program editor from a table with one entry per field. The values
 * live in the caller's form: typing sends the one changed field through `change`, and the new text
 * comes back in `form`. Errors appear once the caller sets `showsErrors`.
 */
import TextField from "@mui/material/TextField";
import type { TextKey } from "../../../../core/texts/TextKey";
import { useTexts } from "../../../../frame/useTexts";
import { getMissingTexts, type ProgramTexts } from "../../../../training/programs/programForm";
import type { ProgramFormProps } from "./ProgramFormProps";

interface Field {
  readonly field: keyof ProgramTexts;
  readonly labelKey: TextKey<"custom_training">;
  readonly help: TextKey<"custom_training">;
  /**
   * Replaces the help while the field is reported as missing. A field without it goes on showing
   * its help.
   */
  readonly whenMissing?: TextKey<"custom_training">;
  readonly maxLength: number;
  readonly multiline?: boolean;
}

const fields: readonly Field[] = [
  {
    field: "name",
    labelKey: "custom_program_name",
    help: "custom_program_name_desc",
    whenMissing: "custom_program_name_length_error",
    maxLength: 64,
  },
  {
    field: "altName",
    labelKey: "custom_program_alt_name",
    help: "custom_program_alt_name_desc",
    maxLength: 64,
  },
  {
    field: "description",
    labelKey: "custom_program_description",
    help: "custom_program_description_desc",
    whenMissing: "custom_program_description_length_error",
    maxLength: 512,
    multiline: true,
  },
  {
    field: "altDescription",
    labelKey: "custom_program_alt_description",
    help: "custom_program_alt_description_desc",
    maxLength: 512,
    multiline: true,
  },
];

/**
 * Exported so that code outside can find an input by its field: "name" gives
 * `CustomProgramEdit__name`.
 */
export const getFieldId = (field: keyof ProgramTexts) => `CustomProgramEdit__${field}`;

/** The name and the description, for the creator and for the members. */
export function ProgramTextFields({ app, form, change, showsErrors }: ProgramFormProps & { showsErrors: boolean }) {
  const { getString } = useTexts(app);
  // Worked out again on each render, so a mark goes as soon as its text is no longer missing.
  // Until errors are to be shown, the list is empty and no field is marked.
  const missing = showsErrors ? getMissingTexts(form) : [];
  return (
    <div className="CustomProgramEdit__Content__TextFields">
      {fields.map(({ field, labelKey, help, whenMissing = help, maxLength, multiline }) => {
        // Serves as placeholder and as `aria-label`: the placeholder disappears once there is
        // text, and the input would have no visible or spoken name left without the other.
        const label = getString(labelKey, "custom_training");
        const isMissing = missing.includes(field);
        return (
          <TextField
            key={field}
            id={getFieldId(field)}
            size="small"
            fullWidth
            multiline={multiline}
            autoFocus={field === "name"}
            value={form[field]}
            placeholder={label}
            error={isMissing}
            helperText={getString(isMissing ? whenMissing : help, "custom_training")}
            slotProps={{ htmlInput: { maxLength, dir: "auto", "aria-label": label, spellCheck: false } }}
            onChange={(event) => change({ [field]: event.target.value })}
          />
        );
      })}
    </div>
  );
}
