/*
 * Draws the staves of a polyrhythm, moves a cursor along them while the loop has a timing, and
 * turns presses into actions on the practice. The staves lie inside one button: a click goes to
 * the next display, while a long press starts an edit of the voice found from the height of the
 * pointer. Whether a staff holds one voice or both decides its renderer and its size. The buttons
 * beside the staves start the same edit and take the focus back after it when they were used by
 * keyboard.
 */
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { type PointerEvent, useEffect, useRef } from "react";
import { AppId } from "../../../core/AppId";
import type { TextKey } from "../../../core/texts/TextKey";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import type { LoopTiming } from "../../../drills/kiv/LoopPlayer";
import type { PolyrhythmPractice } from "../../../drills/kiv/polyrhythms/PolyrhythmPractice";
import { PolyrhythmDisplay, type Voice } from "../../../drills/kiv/polyrhythms/PolyrhythmsState";
import { StaffView, type StaffViewHandle } from "../../../frame/canvas/StaffView";
import { useStaffRenderer } from "../../../frame/canvas/useStaffRenderer";
import { Icon } from "../../../frame/icons/Icon";
import { pen } from "../../../frame/icons/pen";
import { useTexts } from "../../../frame/useTexts";
import type { RhythmDisplayStyle } from "../../../music/notation/RhythmDisplayStyle";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { StaffRenderer } from "../../../music/staff/StaffRenderer";
import { staffSize, twoStaffSize } from "./staffSizes";
import { useLongPress } from "./useLongPress";

const voices: readonly Voice[] = [0, 1];

/**
 * The label of the display button names the display that is shown now, not the one a click leads
 * to. The Record type makes a display without a text a compile error.
 */
const displayNames: Record<PolyrhythmDisplay, TextKey<"polyrhythms">> = {
  [PolyrhythmDisplay.Plain]: "polyrhythm_display_plain",
  [PolyrhythmDisplay.Decomposed]: "polyrhythm_display_decomposed",
  [PolyrhythmDisplay.Custom]: "polyrhythm_display_custom",
};

interface PolyrhythmsStavesProps {
  practice: PolyrhythmPractice;
  style: RhythmDisplayStyle;
  theme: ThemeMode;
}

/** Both voices. A click switches the display; a long press, or the button beside a voice, edits its rhythm. */
export function PolyrhythmsStaves({ practice, style, theme }: PolyrhythmsStavesProps) {
  const { getString } = useTexts(AppId.KIV);
  // One renderer for each canvas size. The flag and the size have to agree with isTwoStaffSystem,
  // by which each staff picks its renderer below.
  const renderer = useStaffRenderer(style, theme, false, staffSize.width, staffSize.height);
  const twoStaffRenderer = useStaffRenderer(style, theme, true, twoStaffSize.width, twoStaffSize.height);
  const watchPress = useLongPress();
  return (
    <div className="Polyrhythms__Staves">
      <button
        type="button"
        className="Polyrhythms__Display"
        style={twoStaffSize}
        aria-label={getString(displayNames[practice.state.display], "polyrhythms")}
        onClick={() => practice.switchDisplay()}
        onPointerDown={(event) => {
          // The voice is found at once and not inside the callback: React sets currentTarget only
          // while the event is being handled, and the callback runs 400 ms later.
          const voice = findVoice(event);
          watchPress(event, () => practice.startEditing(voice));
        }}
      >
        {practice.staves.map((staff, index) => (
          <FollowedStaff
            key={index}
            staff={staff}
            renderer={staff.isTwoStaffSystem() ? twoStaffRenderer : renderer}
            timing={practice.player.timing}
            theme={theme}
          />
        ))}
      </button>
      {voices.map((voice) => (
        <EditButton key={voice} practice={practice} voice={voice} />
      ))}
    </div>
  );
}

/** The voices share the height, whether each has a staff of its own or both are joined in one system. */
function findVoice({ clientY, currentTarget }: PointerEvent): Voice {
  // With a top of 100 and a height of 224 the border is at 212. A press at 211 gives voice 0; one
  // at exactly 212 already gives voice 1.
  const { top, height } = currentTarget.getBoundingClientRect();
  return clientY < top + height / 2 ? 0 : 1;
}

interface FollowedStaffProps {
  staff: PositionedStaff;
  /**
   * While this is undefined the canvas stays undrawn; the drawing effect runs again when a
   * renderer arrives.
   */
  renderer: StaffRenderer | undefined;
  timing: LoopTiming | undefined;
  theme: ThemeMode;
}

/**
 * Drawing and cursor have separate effects, so a new timing moves the cursor without drawing the
 * staff again.
 */
function FollowedStaff({ staff, renderer, timing, theme }: FollowedStaffProps) {
  const view = useRef<StaffViewHandle>(null);
  useEffect(() => {
    const context = view.current!.getCanvasContext();
    if (context) renderer?.renderStaff(staff, context);
  }, [staff, renderer]);
  // The timecodes are counted from the start of the loop and must be set before getBeatData is
  // read for the cursor. Without a timing the cursor gets undefined as its beat data and a latency
  // of 0, so that it does not keep following an old loop.
  useEffect(() => {
    if (timing) staff.setBeatDataTimecodes(timing.startNanos);
    const cursor = view.current!.getStaffCursorViewController();
    cursor?.setBeatData(timing && staff.getBeatData(), timing?.latencyNanos ?? 0, true, timing?.cycleNanos);
  }, [staff, timing]);
  return <StaffView ref={view} {...(staff.isTwoStaffSystem() ? twoStaffSize : staffSize)} theme={theme} />;
}

function EditButton({ practice, voice }: { practice: PolyrhythmPractice; voice: Voice }) {
  const { formatString } = useTexts(AppId.KIV);
  const button = useRef<HTMLButtonElement>(null);
  // A ref and not state, since it has to last through the edit but changes nothing on screen. It
  // lasts only as long as this button stays mounted.
  const wasPressedByKey = useRef(false);
  const isEditing = practice.edit !== undefined;
  // Runs when an edit begins or ends. At the beginning it returns early and keeps the flag; at the
  // end it clears the flag and focuses the button, so a keyboard user continues from the same
  // place. An edit begun by a long press or by the other button leaves this flag false.
  useEffect(() => {
    if (isEditing || !wasPressedByKey.current) return;
    wasPressedByKey.current = false;
    button.current!.focus();
  }, [isEditing]);
  return (
    <Tooltip title={formatString("polyrhythm_edit_voice", "polyrhythms", { number: voice + 1 })} placement="right">
      <IconButton
        ref={button}
        className="Polyrhythms__Edit"
        onClick={(event) => {
          // A click made by the keyboard has a detail of 0, whereas clicks of a pointer are
          // counted from 1.
          wasPressedByKey.current = event.detail === 0;
          practice.startEditing(voice);
        }}
      >
        <Icon>
          <path d="M5 19L6 14.5L15.5 5L19 8.5L9.5 18ZM13 7.5L16.5 11" {...pen} strokeWidth={1.6} />
        </Icon>
      </IconButton>
    </Tooltip>
  );
}
