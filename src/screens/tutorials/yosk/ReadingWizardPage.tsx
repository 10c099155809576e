import type { ReactNode } from "react";
import { getCurrentClassicAudioEngine, getStartedClassicAudioEngine } from "../../../audio/audioEngines";
import { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { LowNotesAndAudio } from "../../../drills/custom/LowNotesAndAudio";
import { getHeardNote } from "../../../drills/yosk/getHeardNote";
import { WizardNoteStaffView, type WizardNoteStaffViewHandle } from "../../../frame/canvas/WizardNoteStaffView";
import { getNotesDisplayStyle } from "../../../music/notation/getDisplayStyle";
import { Clef } from "../../../music/pitch/Clef";
import { ClefPositions } from "../../../music/pitch/ClefPositions";
import { WizardPage } from "../WizardPage";
import { WizardText } from "../WizardText";
import type { Demonstration, ExampleStaff, PageItem } from "./ExampleStaff";
import "./ReadingWizardPage.css";

const app = AppId.YOSK;
const fadeOutMs = 150;

/** Paragraphs and small staves. The first visit sees and hears their notes arrive; later ones find them there. */
export class ReadingWizardPage extends WizardPage {
  private readonly displayStyle = getNotesDisplayStyle(SettingsStore.getState()[app].displayStyle);
  private readonly views = new Map<ExampleStaff, WizardNoteStaffViewHandle | null>();
  private readonly timers: ReturnType<typeof setTimeout>[] = [];

  constructor(
    private readonly items: readonly PageItem[],
    isFullSizeLayout: boolean,
  ) {
    super(undefined, undefined, isFullSizeLayout);
  }

  override getContent(theme: ThemeMode): ReactNode {
    return this.items.map((item, index) =>
      typeof item === "string" ? (
        <WizardText key={index} text={item} />
      ) : (
        <div key={index} className="ReadingWizardPage__Staves">
          {item.map((staff, place) => (
            <div key={place} style={{ width: staff.width, height: staff.height }}>
              <WizardNoteStaffView
                ref={(view) => void this.views.set(staff, view)}
                displayStyle={this.displayStyle}
                theme={theme}
                config={staff.config}
              />
            </div>
          ))}
        </div>
      ),
    );
  }

  override onSelected(firstTime: boolean): void {
    super.onSelected(firstTime);
    for (const [staff, view] of this.views) {
      const { config, demonstration } = staff;
      if (!demonstration) continue;
      if (firstTime) this.demonstrate(staff, demonstration);
      else view?.setConfig({ ...config, notes: demonstration.positions });
    }
  }

  override onDeselected(): void {
    super.onDeselected();
    this.stop();
  }

  override onWizardStop(): void {
    super.onWizardStop();
    this.stop();
    // The user may be leaving for a screen without sound, where nobody else would let the engine rest.
    getCurrentClassicAudioEngine(app)?.stopAudioAtTheEndOfAudioSessions();
  }

  private demonstrate(staff: ExampleStaff, { positions, startMs, gapMs }: Demonstration): void {
    // Started ahead, so that the first note sounds when it appears.
    if (isSoundEnabled()) getStartedClassicAudioEngine(app);
    this.timers.push(
      setTimeout(() => play(staff.config.clef ?? Clef.TrebleClef, positions, gapMs), startMs),
      ...positions.map((position, n) =>
        setTimeout(() => this.views.get(staff)?.addNote(position), startMs + n * gapMs),
      ),
    );
  }

  private stop(): void {
    for (const timer of this.timers.splice(0)) clearTimeout(timer);
    getCurrentClassicAudioEngine(app)?.stopAllAudioSessions();
  }
}

const isSoundEnabled = () => SettingsStore.getState()[app].isSoundEnabled;

/** At the pitch at which the drills will play them. */
function play(clef: Clef, positions: readonly number[], gapMs: number): void {
  if (!isSoundEnabled()) return;
  const engine = getStartedClassicAudioEngine(app);
  const bank = engine.getCurrentSoundBank();
  const notes = positions.flatMap(
    (position) => getHeardNote(ClefPositions.getNoteAt(clef, position), clef, LowNotesAndAudio.NotSet, bank) ?? [],
  );
  if (notes.length > 0) engine.playNotes(notes, gapMs, true, fadeOutMs);
}
