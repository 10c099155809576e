import ButtonBase, { type ButtonBaseProps } from "@mui/material/ButtonBase";
import { useId, type ReactNode } from "react";
import "./Option.css";

interface OptionButtonProps extends Omit<ButtonBaseProps, "title"> {
  title: ReactNode;
  description?: ReactNode;
}

/** A row that is one click area and one stop for the keyboard. Its title names it; its children stand at the right. */
export function OptionButton({ title, description, children, ...button }: OptionButtonProps) {
  const id = useId();
  return (
    <ButtonBase component="div" aria-labelledby={`${id}title`} aria-describedby={`${id}description`} {...button}>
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
