import TextField from "@mui/material/TextField";
import { useRef } from "react";
import type { AppId } from "../../../../core/AppId";
import { focusAndSetCaretToEnd } from "../../../../core/utils/pageElements";
import { CustomDrill } from "../../../../drills/custom/CustomDrill";
import { CustomDrillTextMode } from "../../../../drills/custom/CustomDrillTextMode";
import { SelectOption } from "../../../../frame/options/SelectOption";
import { useTexts } from "../../../../frame/useTexts";
import { textModeOptionKeys } from "../../../../training/describe/textModeOptionKeys";
import type { CommonOptions } from "../../../../training/editor/DrillOptions";
import { getSelectEntries } from "./getSelectEntries";
import type { OptionsStep } from "./useDrillOptions";

/** A list that closes takes the focus back, so the field is given it a little later. */
const focusDelayMs = 100;

const fields = {
  name: {
    title: "custom_drill_name_title",
    help: "custom_drill_name_desc",
    modeKeys: textModeOptionKeys.custom_drill_name_options,
    first: CustomDrillTextMode.Automatic,
    maxLength: CustomDrill.NAME_MAX_CHARS,
  },
  description: {
    title: "custom_drill_description_title",
    help: "custom_drill_description_desc",
    modeKeys: textModeOptionKeys.custom_drill_description_options,
    first: CustomDrillTextMode.None,
    maxLength: CustomDrill.DESCRIPTION_MAX_CHARS,
  },
} as const;

/** A drill is stored without these signs. So the user sees while typing what stands in their place. */
const replaceDividers = (text: string) => text.replaceAll("|", "/").replaceAll("=", "-");

interface TextRowsProps {
  app: AppId;
  options: OptionsStep<CommonOptions>;
}

/** The name and the description of the drill. */
export const TextRows = (props: TextRowsProps) => (
  <>
    <TextRow {...props} kind="name" />
    <TextRow {...props} kind="description" />
  </>
);

function TextRow({ app, options, kind }: TextRowsProps & { kind: keyof typeof fields }) {
  const { getString } = useTexts(app);
  const { values, updateState } = options;
  const { help, modeKeys, first, maxLength } = fields[kind];
  const title = getString(fields[kind].title, "custom_drills");
  const automaticText = kind === "name" ? values.automaticName : values.automaticDescription;
  const input = useRef<HTMLInputElement>(null);

  const chooseMode = (mode: CustomDrillTextMode) => {
    updateState(kind, mode);
    setTimeout(() => {
      const field = input.current;
      if (!field) return;
      focusAndSetCaretToEnd(field);
      // Who wants a text of their own can type over the one that is there.
      if (mode === CustomDrillTextMode.Custom) field.select();
    }, focusDelayMs);
  };
  const type = (field: HTMLInputElement) => {
    const text = replaceDividers(field.value);
    if (text !== field.value) {
      // Written at once: the toolkit would send the caret to the end.
      const caret = field.selectionStart;
      field.value = text;
      field.setSelectionRange(caret, caret);
    }
    updateState(`${kind}FieldValue`, text);
  };
  return (
    <>
      <SelectOption
        title={title}
        value={values[kind]}
        values={getSelectEntries(app, modeKeys, first)}
        smallerPadding
        noBottomPadding
        onChange={chooseMode}
      />
      <div className="CustomDrillEdit__Options__Field">
        <TextField
          size="small"
          fullWidth
          multiline={kind === "description"}
          inputRef={input}
          value={values[`${kind}FieldValue`]}
          placeholder={
            kind === "name" ? values.automaticName : getString("custom_drill_description_none", "custom_drills")
          }
          helperText={getString(help, "custom_drills")}
          slotProps={{ htmlInput: { maxLength, dir: "auto", "aria-label": title, spellCheck: false } }}
          // Whoever types here means to replace the automatic text.
          onFocus={({ target }) => target.value === automaticText && target.select()}
          onChange={(event) => type(event.target as HTMLInputElement)}
        />
      </div>
    </>
  );
}
