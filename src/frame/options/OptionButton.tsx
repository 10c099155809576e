import ButtonBase, { type ButtonBaseProps } from "@mui/material/ButtonBase";
import { useId, type ReactNode } from "react";
import "./Option.css";

interface OptionButtonProps extends Omit<ButtonBaseProps, "title"> {
  title: ReactNode;
  description?: ReactNode;
}

/** A row that is one click area and one stop for the keyboard. Its children stand at the right. */
export function OptionButton({ title, description, children, ...button }: OptionButtonProps) {
  const id = useId();
  // A button is named by all that it says. The description of a switch changes with its value, and a name must not.
  const naming = button.role === "switch" && {
    "aria-labelledby": `${id}title`,
    "aria-describedby": `${id}description`,
  };
  return (
    <ButtonBase component="div" {...naming} {...button}>
      <div>
        <div className="Option__Title" id={`${id}title`}>
          {title}
        </div>
        {description && (
          <div className="Option__Description" id={`${id}description`}>
            {description}
          </div>
        )}
      </div>
      {children}
    </ButtonBase>
  );
}
