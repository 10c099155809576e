import Checkbox from "@mui/material/Checkbox";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormGroup from "@mui/material/FormGroup";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import { useEffect, useRef, useState } from "react";
import { AppId } from "../../../core/AppId";
import { cleanName, type SavedConfiguration } from "../../../drills/kiv/freePractice/savedConfigurations";
import { TextFieldDialog } from "../../../frame/dialogs/TextFieldDialog";
import { TwoButtonAlertDialog } from "../../../frame/dialogs/TwoButtonAlertDialog";
import { useTexts } from "../../../frame/useTexts";

const maxNameLength = 128;

/** A name without blanks may be longer than the dialog is wide. */
const labelStyle = { overflowWrap: "anywhere" } as const;

interface DialogProps<Answer> {
  onCancel: () => void;
  onAnswer: (answer: Answer) => void;
}

/** Answers with a name that is not empty. */
export function SaveDialog({ defaultName, onCancel, onAnswer }: DialogProps<string> & { defaultName: string }) {
  const { getString } = useTexts(AppId.KIV);
  const save = (typedName: string) => {
    const name = cleanName(typedName);
    if (name) onAnswer(name);
  };
  return (
    <TextFieldDialog
      title={getString("menu_free_practice_save_configuration", "free_practice")}
      label={getString("custom_program_name", "custom_training")}
      initialValue={defaultName}
      maxLength={maxNameLength}
      confirmLabel={getString("dialog_save", "custom_training")}
      onCancel={onCancel}
      onConfirm={save}
    />
  );
}

/** Answers with a uid. */
export function LoadDialog({ saved, onCancel, onAnswer }: DialogProps<string> & { saved: SavedConfiguration[] }) {
  const { getString } = useTexts(AppId.KIV);
  const [chosen, setChosen] = useState(saved[0]!.uid);
  const title = getString("menu_free_practice_load_configuration", "free_practice");
  const first = useRef<HTMLInputElement>(null);
  useEffect(() => first.current?.focus(), []);
  return (
    <TwoButtonAlertDialog
      title={title}
      content={
        <RadioGroup aria-label={title} value={chosen} onChange={(_, uid) => setChosen(uid)}>
          {saved.map(({ uid, name }, index) => (
            <FormControlLabel
              key={uid}
              value={uid}
              label={name}
              style={labelStyle}
              control={<Radio slotProps={{ input: { ref: index === 0 ? first : undefined } }} />}
            />
          ))}
        </RadioGroup>
      }
      leftButtonLabel={getString("dialog_cancel", "dialogs")}
      leftButtonHandler={onCancel}
      rightButtonLabel={getString("dialog_load", "free_practice")}
      rightButtonHandler={() => onAnswer(chosen)}
      enterPresses="right"
    />
  );
}

/** Answers with at least one uid. */
export function DeleteDialog({ saved, onCancel, onAnswer }: DialogProps<string[]> & { saved: SavedConfiguration[] }) {
  const { getString } = useTexts(AppId.KIV);
  const [ticked, setTicked] = useState<string[]>([]);
  const tick = (uid: string, isOn: boolean) =>
    setTicked(isOn ? [...ticked, uid] : ticked.filter((other) => other !== uid));
  return (
    <TwoButtonAlertDialog
      title={getString("menu_free_practice_delete_configurations", "free_practice")}
      content={
        <FormGroup>
          {saved.map(({ uid, name }) => (
            <FormControlLabel
              key={uid}
              label={name}
              style={labelStyle}
              control={<Checkbox checked={ticked.includes(uid)} onChange={(_, isOn) => tick(uid, isOn)} />}
            />
          ))}
        </FormGroup>
      }
      leftButtonLabel={getString("dialog_cancel", "dialogs")}
      leftButtonHandler={onCancel}
      rightButtonLabel={getString("dialog_delete", "dialogs")}
      rightButtonHandler={() => (ticked.length > 0 ? onAnswer(ticked) : onCancel())}
    />
  );
}
