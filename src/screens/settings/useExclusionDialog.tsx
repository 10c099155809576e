import Checkbox from "@mui/material/Checkbox";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormGroup from "@mui/material/FormGroup";
import type { AppId } from "../../core/AppId";
import { useConfirmDialog } from "../../frame/dialogs/useConfirmDialog";

interface Exclusions<Item> {
  title: string;
  items: readonly Item[];
  getLabel: (item: Item) => string;
  isExcluded: (item: Item) => boolean;
}

/** Gives the way to show a check box for each item. The answer lists those left unchecked; cancelled, there is none. */
export function useExclusionDialog(app: AppId) {
  const confirm = useConfirmDialog(app);
  return async <Item,>({ title, items, getLabel, isExcluded }: Exclusions<Item>): Promise<Item[] | undefined> => {
    const isChecked = items.map((item) => !isExcluded(item));
    const content = (
      <FormGroup role="group" aria-label={title}>
        {items.map((item, index) => (
          <FormControlLabel
            key={index}
            label={getLabel(item)}
            control={<Checkbox defaultChecked={isChecked[index]} />}
            onChange={(_, checked) => (isChecked[index] = checked)}
          />
        ))}
      </FormGroup>
    );
    return (await confirm({ title, content })) ? items.filter((_, index) => !isChecked[index]) : undefined;
  };
}
