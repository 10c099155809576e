import ButtonBase from "@mui/material/ButtonBase";
import { useAppNavigate } from "../navigation/useAppNavigate";
import "./MainMenuAppItem.css";

interface MainMenuAppItemProps {
  thumbnailImagePath: string;
  titleImagePath: string;
  altText: string;
  to: string;
  selected: boolean;
}

export function MainMenuAppItem({ thumbnailImagePath, titleImagePath, altText, to, selected }: MainMenuAppItemProps) {
  const navigate = useAppNavigate();
  return (
    <ButtonBase
      className={`MainMenuAppItem ${selected ? "MainMenuAppItem--selected" : ""}`}
      aria-current={selected}
      onClick={() => navigate(to)}
    >
      <img className="MainMenuAppItem__Thumbnail" src={thumbnailImagePath} alt="" />
      <img className="MainMenuAppItem__Title" src={titleImagePath} alt={altText} />
    </ButtonBase>
  );
}
