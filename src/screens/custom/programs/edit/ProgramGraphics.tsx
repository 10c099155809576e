/*
 * Lets the user pick a program's colour and picture. The form belongs to the caller: each pick
 * goes out through `change` as a partial update and comes back in `form`. Only two things are kept
 * here, whether the chooser is open and which uploaded picture it has to offer.
 */
import ButtonBase from "@mui/material/ButtonBase";
import { useState } from "react";
import { getCustomProgramImageUrl } from "../../../../drills/custom/customProgramImages";
import { useTexts } from "../../../../frame/useTexts";
import { ColorPicker } from "./ColorPicker";
import { ImageChooser } from "./ImageChooser";
import type { ProgramFormProps } from "./ProgramFormProps";

export const imageLabelId = "CustomProgramEdit__Content__Graphics__ImageLabel";

/** The colour and the picture. */
export function ProgramGraphics({ app, form, change }: ProgramFormProps) {
  const { getString } = useTexts(app);
  const [isChoosing, setIsChoosing] = useState(false);
  // Stays on offer while the user tries the others.
  const [uploaded, setUploaded] = useState(form.customImage ? form.image : undefined);
  // The image and its flag go out in one change, so the form never pairs a new picture with the
  // flag of the old one. A picture that is not custom leaves `uploaded` as it was.
  const choose = (image: string, customImage: boolean) => {
    setIsChoosing(false);
    if (customImage) setUploaded(image);
    change({ image, customImage });
  };
  return (
    <div className="CustomProgramEdit__Content__Graphics">
      <div>{getString("custom_program_color", "custom_training")}</div>
      <ColorPicker app={app} selected={form.color} onPick={(color) => change({ color })} />
      <div id={imageLabelId}>{getString("custom_program_image", "custom_training")}</div>
      <ButtonBase
        className="CustomProgramEdit__Content__Graphics__Image"
        aria-labelledby={imageLabelId}
        aria-haspopup="dialog"
        onClick={() => setIsChoosing(true)}
      >
        <img src={getCustomProgramImageUrl(form, app)} alt="" />
      </ButtonBase>
      {isChoosing && (
        <ImageChooser
          app={app}
          selected={form.image}
          uploaded={uploaded}
          onChoose={choose}
          onClose={() => setIsChoosing(false)}
        />
      )}
    </div>
  );
}
