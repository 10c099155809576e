/*
 * Lays out the options step that the apps share: a reset button, the app's own rows, the scoring
 * rows and the text rows, with dividers between the groups. It holds no state itself. The values,
 * their updates, the reset and the finish all come through the one options object, so every row
 * and button here works on the same drill options.
 */
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import type { ReactNode } from "react";
import { Icon } from "../../../../frame/icons/Icon";
import { pen } from "../../../../frame/icons/pen";
import { useTexts } from "../../../../frame/useTexts";
import type { CommonOptions } from "../../../../training/editor/DrillOptions";
import type { EditorContext } from "../EditorContext";
import { CustomDrillEditContent, CustomDrillEditNavigation, CustomDrillEditStepTitle } from "../stepFrame";
import "./CustomDrillEditOptions.css";
import { ScoringRows } from "./ScoringRows";
import { TextRows } from "./TextRows";
import type { OptionsStep } from "./useDrillOptions";

interface CustomDrillEditOptionsProps {
  context: EditorContext;
  /** The number in the badge. */
  step: number;
  /**
   * Typed by the options common to all apps, which is all that the scoring and text rows need.
   * Rows for an app's own options come in as children instead.
   */
  options: OptionsStep<CommonOptions>;
  /** The app's own rows, which come first. The divider below them is drawn here. */
  children?: ReactNode;
}

/** The last step of every app. */
export function CustomDrillEditOptions({ context, step, options, children }: CustomDrillEditOptionsProps) {
  const { getString } = useTexts(context.app);
  // The scoring rows are left out only when a program says scoring is false. Without a program the
  // comparison sees undefined, so they are shown. Each optional group brings its own divider, so
  // leaving one out doesn't put two lines together.
  return (
    <>
      <CustomDrillEditStepTitle
        context={context}
        step={step}
        titleKey="custom_drill_select_options"
        staircaseMaxLengthPerLine={20}
        staircaseIdealNumberOfLines={2}
        horizontalLayout
      />
      <CustomDrillEditContent>
        <div className="CustomDrillEdit__Options">
          <Tooltip title={getString("dialog_reset_to_default_values", "dialogs")} enterDelay={50}>
            <IconButton className="CustomDrillEdit__Options__Reset" onClick={options.reset}>
              <ResetIcon />
            </IconButton>
          </Tooltip>
          <Divider />
          {children}
          {children && <Divider />}
          {context.customProgram?.scoring !== false && (
            <>
              <ScoringRows context={context} options={options} />
              <Divider />
            </>
          )}
          <TextRows app={context.app} options={options} />
        </div>
      </CustomDrillEditContent>
      <CustomDrillEditNavigation context={context} onNextClick={options.finish} validateIcon />
    </>
  );
}

/**
 * Can stand below its use, because it is read only when the step renders, after the whole module
 * has run.
 */
const ResetIcon = () => (
  <Icon>
    <path {...pen} d="M5.2 8.5A7.8 7.8 0 1 1 4.4 13.5M4.5 4V9H9.5" />
    <circle cx="12.1" cy="12" r="1.7" />
  </Icon>
);
