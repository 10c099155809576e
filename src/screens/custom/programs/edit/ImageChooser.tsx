import ButtonBase from "@mui/material/ButtonBase";
import Modal from "@mui/material/Modal";
import type { MouseEvent } from "react";
import type { AppId } from "../../../../core/AppId";
import { getCustomProgramImageChooserUrl, offeredProgramImages } from "../../../../drills/custom/customProgramImages";
import { useTexts } from "../../../../frame/useTexts";
import { CustomImageUpload } from "./CustomImageUpload";
import "./ImageChooser.css";

interface ImageChooserProps {
  app: AppId;
  /** The id of the present picture. */
  selected: string;
  /** The id of the picture that was uploaded last. */
  uploaded?: string;
  onChoose: (image: string, isUploaded: boolean) => void;
  /** Escape, or a click beside the pictures. */
  onClose: () => void;
}

/** The pictures that a program can have, over the page. */
export function ImageChooser({ app, selected, uploaded, onChoose, onClose }: ImageChooserProps) {
  const { getString } = useTexts(app);
  const tile = (image: string, isUploaded: boolean) => (
    <ButtonBase
      key={image}
      className="ImageChooser__Image"
      aria-current={image === selected}
      autoFocus={image === selected}
      onClick={() => onChoose(image, isUploaded)}
    >
      <img src={getCustomProgramImageChooserUrl(image, app)} alt={image} />
    </ButtonBase>
  );
  const closeIfBeside = ({ target, detail }: MouseEvent) => {
    // The second click of a double click on the program's picture lands here.
    if (detail <= 1 && target instanceof Element && !target.closest("button, input")) onClose();
  };
  return (
    <Modal open hideBackdrop onClose={onClose}>
      <div
        className="ImageChooser"
        role="dialog"
        aria-modal
        aria-label={getString("custom_program_image", "custom_training")}
        onClick={closeIfBeside}
      >
        <div className="ImageChooser__ContentWrapper">
          {offeredProgramImages[app].map((image) => tile(image, false))}
          {uploaded && tile(uploaded, true)}
          <CustomImageUpload app={app} onUploaded={(image) => onChoose(image, true)} />
        </div>
      </div>
    </Modal>
  );
}
