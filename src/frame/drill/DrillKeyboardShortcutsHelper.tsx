import Tooltip from "@mui/material/Tooltip";
import { Fragment, memo } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { RichText } from "../RichText";
import { useTexts } from "../useTexts";
import "./DrillKeyboardShortcutsHelper.css";
import { listShortcuts, type DrillShortcuts } from "./shortcuts/listShortcuts";
import { andSoOn } from "./shortcuts/ShortcutEntry";

interface DrillKeyboardShortcutsHelperProps extends DrillShortcuts {
  theme: ThemeMode;
}

/** A question mark that tells which keys a screen answers to. It only tells: whoever acts on a key binds it. */
export const DrillKeyboardShortcutsHelper = memo(function DrillKeyboardShortcutsHelper({
  theme,
  ...shortcuts
}: DrillKeyboardShortcutsHelperProps) {
  return (
    <Tooltip
      title={<ShortcutList {...shortcuts} />}
      placement="top-end"
      // It stays while the pointer follows its lines, and a click on it must not give the answer that it hides.
      disableInteractive={false}
      classes={{ tooltip: "DrillKeyboardShortcutsHelper__List" }}
    >
      <button type="button" className={`DrillKeyboardShortcutsHelper DrillKeyboardShortcutsHelper--${theme}`}>
        ?
      </button>
    </Tooltip>
  );
});

function ShortcutList(shortcuts: DrillShortcuts) {
  // Speaks the language of the interface.
  useTexts();
  return listShortcuts(shortcuts).map((group, place) => (
    <dl key={place}>
      {group.map(({ label, keys, isAnyKey }) => (
        <Fragment key={label}>
          <dt>
            <RichText markup={label} />
          </dt>
          <dd>
            {keys.map((key, keyPlace) => (
              <Fragment key={keyPlace}>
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
