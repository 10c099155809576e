import { memo, useId, useState, type ReactNode } from "react";
import { RichText } from "../RichText";
import { EntrySelect, type EntrySelectProps } from "./EntrySelect";
import "./Option.css";
import { labelOf, type SelectEntries } from "./selectEntries";
import { useOptionClassName } from "./useOptionClassName";

interface SelectOptionProps<Value extends number | string> {
  title: ReactNode;
  /** Markup, or true for the label of the chosen entry. */
  description?: string | boolean;
  value?: Value;
  /** The first choice, when the caller leaves the value to the row. */
  defaultValue?: Value;
  values: SelectEntries<Value>;
  disabled?: boolean;
  noSpaceBetweenTitleAndSelect?: boolean;
  noBottomPadding?: boolean;
  smallerDescription?: boolean;
  smallerPadding?: boolean;
  onChange?: (value: Value) => void;
  /** A second select in the same line, shown when it has a title, values and a choice among them. */
  value2Title?: ReactNode;
  value2?: Value;
  defaultValue2?: Value;
  values2?: SelectEntries<Value>;
  onChange2?: (value: Value) => void;
}

function SelectOptionRow<Value extends number | string>(props: SelectOptionProps<Value>) {
  const { title, values, disabled = false, onChange, value2Title, values2, onChange2 } = props;
  const [ownValue, setOwnValue] = useState(props.defaultValue);
  const [ownValue2, setOwnValue2] = useState(props.defaultValue2);
  const value = props.value ?? ownValue;
  const value2 = props.value2 ?? ownValue2;
  const description = props.description === true ? value !== undefined && labelOf(value, values) : props.description;
  const className = useOptionClassName("SelectOption", {
    disabled,
    noSpaceBetweenTitleAndSelect: props.noSpaceBetweenTitleAndSelect,
    noBottomPadding: props.noBottomPadding,
    smallerDescription: props.smallerDescription,
    smallerPadding: props.smallerPadding,
  });
  const choose = (choice: Value) => {
    setOwnValue(choice);
    onChange?.(choice);
  };
  const choose2 = (choice: Value) => {
    setOwnValue2(choice);
    onChange2?.(choice);
  };
  return (
    <div className={className}>
      <div className="Option__Line">
        <TitledSelect title={title} entries={values} value={value} disabled={disabled} onChange={choose} />
        {value2Title && value2 !== undefined && values2 && (
          <TitledSelect title={value2Title} entries={values2} value={value2} disabled={disabled} onChange={choose2} />
        )}
      </div>
      {description && (
        <div className="Option__Description">
          <RichText markup={description} />
        </div>
      )}
    </div>
  );
}

interface TitledSelectProps<Value extends number | string> extends Omit<EntrySelectProps<Value>, "labelId"> {
  title: ReactNode;
}

/** A click on the title opens the list, as it turns a switch. */
function TitledSelect<Value extends number | string>({ title, ...select }: TitledSelectProps<Value>) {
  const titleId = useId();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <div className="Option__Title" id={titleId} onClick={() => setIsOpen(!select.disabled)}>
        {title}
      </div>
      <EntrySelect {...select} labelId={titleId} isOpen={isOpen} onOpenChange={setIsOpen} />
    </>
  );
}

/** A row with a choice, or with two that belong together, as in "from … to …". */
export const SelectOption = memo(SelectOptionRow) as typeof SelectOptionRow;
