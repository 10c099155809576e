import TextField from "@mui/material/TextField";
import { useTexts } from "../../../../frame/useTexts";
import { getMissingTexts, type ProgramTexts } from "../../../../training/programs/programForm";
import type { ProgramFormProps } from "./ProgramFormProps";

const fields = [
  { field: "name", key: "custom_program_name", maxLength: 64, multiline: false },
  { field: "altName", key: "custom_program_alt_name", maxLength: 64, multiline: false },
  { field: "description", key: "custom_program_description", maxLength: 512, multiline: true },
  { field: "altDescription", key: "custom_program_alt_description", maxLength: 512, multiline: true },
] as const;

export const getFieldId = (field: keyof ProgramTexts) => `CustomProgramEdit__${field}`;

/** The name and the description, for the creator and for the members. */
export function ProgramTextFields({ app, form, change, showsErrors }: ProgramFormProps & { showsErrors: boolean }) {
  const { getString } = useTexts(app);
  const missing = showsErrors ? getMissingTexts(form) : [];
  return (
    <div className="CustomProgramEdit__Content__TextFields">
      {fields.map(({ field, key, maxLength, multiline }) => {
        const label = getString(key, "custom_training");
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
            helperText={getString(`${key}_${isMissing ? "length_error" : "desc"}`, "custom_training")}
            slotProps={{ htmlInput: { maxLength, "aria-label": label, spellCheck: false } }}
            onChange={(event) => change({ [field]: event.target.value })}
          />
        );
      })}
    </div>
  );
}
