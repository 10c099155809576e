import { useRef, useState, type ChangeEvent } from "react";
import { APIStatus } from "../../../../../protocol/APIStatus";
import { APIClient } from "../../../../account/api/APIClient";
import type { AppId } from "../../../../core/AppId";
import { displaySimpleSnack } from "../../../../core/snacks";
import { DataStore } from "../../../../core/stores/DataStore";
import type { TextKey } from "../../../../core/texts/TextKey";
import { AppButtonType } from "../../../../core/theme/AppButtonType";
import { ThemeMode } from "../../../../core/theme/ThemeMode";
import { AppButton } from "../../../../frame/AppButton";
import { useInfoDialog } from "../../../../frame/dialogs/useInfoDialog";
import { Spinner } from "../../../../frame/Spinner";
import { useIsMounted } from "../../../../frame/useIsMounted";
import { useTexts } from "../../../../frame/useTexts";
import { makePictureData } from "./makePictureData";

/** Sends a picture of the user's own to the server, and hands on the id that it has there. */
export function CustomImageUpload({ app, onUploaded }: { app: AppId; onUploaded: (image: string) => void }) {
  const { getString } = useTexts(app);
  const isMounted = useIsMounted();
  const [isUploading, setIsUploading] = useState(false);
  const fileInput = useRef<HTMLInputElement>(null);
  const label = getString("custom_program_custom_image", "custom_training");
  const hint = getString("custom_program_custom_image_helper", "custom_training");
  const explainAndPick = useInfoDialog(label, hint, () => fileInput.current?.click());

  const explain = (key: TextKey<"custom_training">) => displaySimpleSnack(getString(key, "custom_training"));
  const upload = async (file: File) => {
    setIsUploading(true);
    const answer = await makePictureData(file)
      .then((data) => APIClient.uploadCustomProgramCustomImage(data, { user: DataStore.getState().user, app }))
      .catch(() => undefined);
    if (!isMounted.current) return;
    setIsUploading(false);
    if (answer?.status === APIStatus.Success) onUploaded(answer.data);
    else if (answer?.status === APIStatus.InvalidInputData) explain("custom_program_custom_image_too_small");
    else explain("custom_program_custom_image_failed");
  };
  const onFileChosen = ({ target }: ChangeEvent<HTMLInputElement>) => {
    const file = target.files?.[0];
    // Or the same file could not be chosen a second time.
    target.value = "";
    if (file) void upload(file);
  };
  return (
    <div className="CustomImageUpload">
      {isUploading ? (
        <Spinner color="#FFFFFF" />
      ) : (
        <AppButton
          buttonType={AppButtonType.Standard}
          theme={ThemeMode.Dark}
          width={260}
          height={51}
          onClick={explainAndPick}
        >
          {label}
        </AppButton>
      )}
      <input ref={fileInput} type="file" accept="image/*" hidden onChange={onFileChosen} />
    </div>
  );
}
