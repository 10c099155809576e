import ListSubheader from "@mui/material/ListSubheader";
import MenuItem from "@mui/material/MenuItem";
import Select from "@mui/material/Select";
import { useRef } from "react";
import { RichText } from "../RichText";
import { isGroup, type SelectEntries, type SelectEntry } from "./selectEntries";

export interface EntrySelectProps<Value extends number | string> {
  entries: SelectEntries<Value>;
  value?: Value;
  disabled: boolean;
  /** Id of the element that names the select. */
  labelId: string;
  /** Whether the list is open, when the caller keeps that. */
  isOpen?: boolean;
  onOpenChange?: (isOpen: boolean) => void;
  onChange: (value: Value) => void;
}

/** A drop-down list, with headings over its groups. */
export function EntrySelect<Value extends number | string>(props: EntrySelectProps<Value>) {
  const { entries, value, disabled, labelId, isOpen, onOpenChange, onChange } = props;
  // Not told by `:focus-visible`, which a click inherits from whatever had the focus when a key was last pressed.
  const isUsedByKeys = useRef(false);
  const select = useRef<HTMLDivElement>(null);
  // Whoever has clicked the list, its title or an entry goes on with Space to play, which would open the list again.
  const releasePointerFocus = () => {
    if (!isUsedByKeys.current) select.current?.querySelector<HTMLElement>("[role=combobox]:focus")?.blur();
    // A click on the title opens the list without a word to the toolkit.
    isUsedByKeys.current = false;
  };
  const drawEntry = (entry: SelectEntry<Value>) => (
    <MenuItem key={entry.value} value={entry.value}>
      {/* In one piece: the toolkit sets out loose pieces side by side, without the blanks between them. */}
      <span>
        <RichText markup={entry.label} />
      </span>
    </MenuItem>
  );
  return (
    <Select
      ref={select}
      variant="standard"
      labelId={labelId}
      // Without a choice the toolkit wants the empty text.
      value={value ?? ""}
      disabled={disabled}
      open={isOpen}
      onOpen={({ type }) => {
        isUsedByKeys.current = type === "keydown";
        onOpenChange?.(true);
      }}
      onClose={() => onOpenChange?.(false)}
      MenuProps={{ slotProps: { transition: { onExited: releasePointerFocus } } }}
      onPointerDownCapture={() => (isUsedByKeys.current = false)}
      onChange={(event) => onChange(event.target.value as Value)}
    >
      {entries.flatMap((entry) =>
        isGroup(entry)
          ? [<GroupHeading key={`group ${entry.label}`} label={entry.label} />, ...entry.values.map(drawEntry)]
          : drawEntry(entry),
      )}
    </Select>
  );
}

/** Leaves aside what the toolkit hands to every child of a select, as that would let the heading be chosen. */
const GroupHeading = ({ label }: { label: string }) => (
  <ListSubheader role="presentation">
    <RichText markup={label} />
  </ListSubheader>
);
