import Tooltip from "@mui/material/Tooltip";
import { Fragment, memo } from "react";
import type { ThemeMode } from "../../core/ThemeMode";
import { RichText } from "../RichText";
import { useTexts } from "../useTexts";
import "./DrillKeyboardShortcutsHelper.css";
import { listShortcuts, type DrillShortcuts } from "./shortcuts/listShortcuts";
import { andSoOn, type ShortcutEntry } from "./shortcuts/ShortcutEntry";

interface DrillKeyboardShortcutsHelperProps extends DrillShortcuts {
  theme: ThemeMode;
}

/** A question mark that tells which keys a screen answers to. It only tells: whoever acts on a key binds it. */
export const DrillKeyboardShortcutsHelper = memo(function DrillKeyboardShortcutsHelper({
  theme,
  ...shortcuts
}: DrillKeyboardShortcutsHelperProps) {
  // The list is in the words of the interface.
  useTexts();
  return (
    <Tooltip
      title={<ShortcutList groups={listShortcuts(shortcuts)} />}
      placement="top-end"
      classes={{ tooltip: `DrillKeyboardShortcutsHelper__List DrillKeyboardShortcutsHelper__List--${theme}` }}
    >
      <button type="button" className={`DrillKeyboardShortcutsHelper DrillKeyboardShortcutsHelper--${theme}`}>
        ?
      </button>
    </Tooltip>
  );
});

function ShortcutList({ groups }: { groups: readonly (readonly ShortcutEntry[])[] }) {
  return groups.map((group, place) => (
    <dl key={place}>
      {group.map(({ label, keys, isAnyKey }) => (
        <Fragment key={label}>
          <dt>
            <RichText markup={label} />
          </dt>
          <dd>
            {keys.map((key, keyPlace) => (
              <Fragment key={key}>
                {keyPlace > 0 && (isAnyKey ? "\u00a0/\u00a0" : "\u2009,\u00a0")}
                {key === andSoOn ? key : <kbd>{key}</kbd>}
              </Fragment>
            ))}
          </dd>
        </Fragment>
      ))}
    </dl>
  ));
}
