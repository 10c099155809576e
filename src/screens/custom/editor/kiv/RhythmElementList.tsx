import { useEffect, useRef, useState } from "react";
import { useRhythmDisplayStyle } from "../../../../frame/canvas/useRhythmDisplayStyle";
import { useStaffRenderer } from "../../../../frame/canvas/useStaffRenderer";
import { RhythmEditor } from "../../../../frame/rhythmInput/RhythmEditor";
import { useForceUpdate } from "../../../../frame/useForceUpdate";
import { useTexts } from "../../../../frame/useTexts";
import type { RhythmDisplayStyle } from "../../../../music/notation/RhythmDisplayStyle";
import type { DrillRhythmElement } from "../../../../drills/rhythm/DrillRhythmElement";
import type { TimeSignature } from "../../../../music/rhythm/TimeSignature";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import { rememberChoices } from "../../../../training/editor/editorMemory";
import { dropOutdatedClassicDescription } from "../../../../training/editor/kiv/classicDescription";
import { RhythmElementEdit } from "../../../../training/editor/kiv/RhythmElementEdit";
import { checkRhythmElements, RhythmElementPage } from "../../../../training/editor/kiv/RhythmElementPage";
import type { EditorContext } from "../EditorContext";
import { CustomDrillEditHint, CustomDrillEditNavigation, CustomDrillEditStepTitle } from "../stepFrame";
import { useOnStepLeft, useStepNavigation } from "../useStepNavigation";
import { CustomTrainingAddCircleButton, getCardKey } from "./rhythmCards";
import { elementStaffSize, RhythmElementBlock } from "./RhythmElementBlock";
import "./RhythmElementList.css";
import { TimeSignatureSign } from "./TimeSignatureSign";
import { useGuard } from "./useGuard";
import { contentClassName } from "../../../../frame/contentArea";

const titleHeight = 80;
const editorStaffSize = { width: 486, height: 108 };

/** One page for each time signature of the drill. */
export function RhythmElementList(context: EditorContext) {
  const meters = context.customDrill.getDrillConfig().timeSignatures ?? [];
  const displayStyle = useRhythmDisplayStyle();
  const [index, setIndex] = useState(
    context.previousStep === CustomDrillEditStep.FixedQuestions ? meters.length - 1 : 0,
  );
  const turn = (pages: 1 | -1) => {
    if (!meters[index + pages]) {
      return context.setStep(pages > 0 ? CustomDrillEditStep.FixedQuestions : CustomDrillEditStep.TimeSignatures);
    }
    setIndex(index + pages);
    document.querySelector(`.${contentClassName}`)?.scrollTo({ top: 0 });
  };
  const { timeSignature } = meters[index]!;
  return <Page key={index} {...{ context, timeSignature, displayStyle }} onTurn={turn} />;
}

interface PageProps {
  context: EditorContext;
  timeSignature: TimeSignature;
  displayStyle: RhythmDisplayStyle;
  onTurn: (pages: 1 | -1) => void;
}

/** The cards of one time signature, or the editor while one of them is written. */
function Page({ context, timeSignature, displayStyle, onTurn }: PageProps) {
  const { app, customDrill, theme } = context;
  const { getString } = useTexts(app);
  const unless = useGuard();
  const redraw = useForceUpdate();
  const renderer = useStaffRenderer(displayStyle, theme, false, elementStaffSize.width, elementStaffSize.height);
  const [page] = useState(() => new RhythmElementPage(timeSignature, customDrill.getDrillConfig()));
  const [edit, setEdit] = useState<RhythmElementEdit>();
  const [lastEdited, setLastEdited] = useState<DrillRhythmElement>();

  // The button that had the focus has gone with its page. On the first one, the title of the step takes it from here.
  const title = useRef<HTMLHeadingElement>(null);
  useEffect(() => title.current?.focus({ preventScroll: true }), []);

  const closeEditor = () => {
    setLastEdited(edit?.edited ?? page.elements.at(-1));
    setEdit(undefined);
  };
  const leave = (pages: 1 | -1) => {
    page.apply(customDrill.getDrillConfig());
    dropOutdatedClassicDescription(customDrill);
    onTurn(pages);
  };
  const next = () => {
    if (!edit) unless(checkRhythmElements(timeSignature, page.elements), () => leave(1));
  };
  useStepNavigation(() => {
    if (edit) closeEditor();
    else leave(-1);
    return true;
  }, next);
  useOnStepLeft(() => rememberChoices(customDrill, (drill) => page.apply(drill.getDrillConfig())));

  if (edit) {
    return (
      <RhythmEditor
        {...{ displayStyle, theme }}
        staff={edit.staff}
        input={edit.input}
        staffSize={editorStaffSize}
        tint={context.actionBarColor}
        onFinish={() => unless(edit.finish(), closeEditor)}
      />
    );
  }
  return (
    <div className="RhythmCards">
      <CustomDrillEditStepTitle
        context={context}
        step={3}
        titleKey="custom_drill_add_rhythm_elements"
        staircaseMaxLengthPerLine={21}
        staircaseIdealNumberOfLines={2}
        horizontalLayout
      />
      <CustomDrillEditHint context={context} textKey="custom_drill_rhythm_elements_desc" />
      <h3 ref={title} className="TimeSignatureTitle" tabIndex={-1}>
        <TimeSignatureSign
          timeSignature={timeSignature}
          height={titleHeight}
          displayStyle={displayStyle}
          theme={theme}
        />
      </h3>
      <div className="RhythmElementList">
        {page.elements.map((element, place) => (
          <RhythmElementBlock
            key={getCardKey(element)}
            {...{ timeSignature, element, renderer }}
            number={place + 1}
            wasJustEdited={element === lastEdited}
            onStaffClick={() => setEdit(new RhythmElementEdit(page, element))}
            onDelete={() => {
              page.remove(element);
              redraw();
            }}
          />
        ))}
      </div>
      <CustomTrainingAddCircleButton
        context={context}
        label={getString("custom_drill_add_rhythm_element", "custom_drills")}
        onClick={() => unless(page.checkRoom(), () => setEdit(new RhythmElementEdit(page)))}
      />
      <CustomDrillEditNavigation context={context} onNextClick={next} />
    </div>
  );
}
