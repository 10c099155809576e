import { getRhythmAudioEngine } from "../../../audio/getRhythmAudioEngine";
import type { RhythmAudioEngine } from "../../../audio/rhythm/RhythmAudioEngine";
import { RhythmTrack } from "../../../audio/rhythm/RhythmTrack";
import type { AskForMeter } from "../../../music/rhythm/meterChanges";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import { addCountOff } from "../countOff";
import { type LoopedMusic, LoopPlayer } from "../LoopPlayer";
import type { RhythmPlayback } from "../RhythmPlayback";
import {
  type FreePracticeConfiguration,
  restoreFreePracticeConfig,
  saveFreePracticeConfig,
} from "./FreePracticeConfiguration";
import { layoutStaves } from "./layoutStaves";
import { isBlank, withVoices } from "./secondVoice";
import { StaffEdit } from "./StaffEdit";
import { createBlankStaff } from "../writing/staves";

export type FreePracticeSound = "metronome" | "instrument" | "instrument1" | "instrument2";

/** The switches that leave alone what is playing. */
export type FreePracticeSwitch = "loop" | "multipleTimeSignatures" | "countOff" | "abbreviatedCountOff";

/** One visit to free practice: the user's staves, the writing on them and their playing. Every change is kept. */
export class FreePracticeRun implements LoopedMusic {
  /** Has at least one staff. The list of staves is another one whenever they have to be drawn again. */
  configuration: FreePracticeConfiguration = restoreFreePracticeConfig();
  /** Present while a staff is written on. */
  edit: StaffEdit | undefined;
  readonly player: LoopPlayer = new LoopPlayer(this, () => this.followSound());

  constructor(private readonly updateUI: () => void) {
    this.setStaves(this.configuration.staves);
  }

  // Staves

  addStaff(): void {
    const { staves, twoVoices } = this.configuration;
    this.changeMusic({ staves: [...staves, createBlankStaff(staves.at(-1), twoVoices)] });
  }

  /** The last one. In place of the only one there comes a blank one. Returns the undo, unless nothing was written. */
  removeStaff(): (() => void) | undefined {
    const { staves } = this.configuration;
    const [left, removed] = [staves.slice(0, -1), staves.at(-1)!];
    this.changeMusic({ staves: left });
    return isBlank(removed) ? undefined : () => this.returnStaff(removed, left.length);
  }

  editStaff(index: number, askForMeter: AskForMeter): void {
    const { staves, multipleTimeSignatures } = this.configuration;
    this.edit = new StaffEdit(staves[index]!, staves[index - 1], multipleTimeSignatures, askForMeter);
    this.player.stop();
  }

  /** Does nothing when no staff is written on. */
  finishStaffEditing(): void {
    if (!this.edit) return;
    this.edit.finish();
    this.edit = undefined;
    this.changeMusic({});
  }

  /** For when the user turns to something else. A staff that was erased to be written anew stays as it was. */
  keepStaffEditing(): void {
    if (this.edit?.hasOnlyErased()) this.abandonStaffEditing();
    else this.finishStaffEditing();
  }

  abandonStaffEditing(): void {
    this.edit = undefined;
    this.updateUI();
  }

  /** Goes on with another piece, in silence. */
  goOnWith(configuration: FreePracticeConfiguration): void {
    this.edit = undefined;
    this.player.stop();
    this.changeMusic(configuration);
  }

  // Options

  setTempo(tempo: number): void {
    this.changeMusic({ tempo });
  }

  setTwoVoices(twoVoices: boolean): void {
    this.changeMusic({ twoVoices, staves: this.configuration.staves.map((staff) => withVoices(staff, twoVoices)) });
  }

  setSwingEighths(swingEighths: boolean): void {
    this.changeMusic({ swingEighths });
  }

  setSwitch(name: FreePracticeSwitch, isOn: boolean): void {
    this.change({ [name]: isOn });
    this.save();
  }

  setSoundBank(sound: FreePracticeSound, codeName: string): void {
    this.change({ [sound]: codeName });
    this.save();
    this.player.open();
  }

  /** Is heard at once, but not kept before `save`: a slider reports many volumes on its way. */
  setVolume(sound: FreePracticeSound, volume: number): void {
    this.change({ [`${sound}Volume`]: volume });
    const { twoVoices, metronomeVolume, instrumentVolume, instrument1Volume, instrument2Volume } = this.configuration;
    const session = this.player.playback?.session;
    session?.setTrackVolume(RhythmTrack.Metronome, metronomeVolume);
    session?.setVoiceVolumes(twoVoices ? instrument1Volume : instrumentVolume, instrument2Volume);
  }

  save(): void {
    saveFreePracticeConfig(this.configuration);
  }

  // What the player asks for

  getEngine(): RhythmAudioEngine {
    const { configuration } = this;
    return getRhythmAudioEngine(true, {
      metronome: { soundBank: configuration.metronome, volume: configuration.metronomeVolume },
      instrument: { soundBank: configuration.instrument, volume: configuration.instrumentVolume },
      instrument1: { soundBank: configuration.instrument1, volume: configuration.instrument1Volume },
      instrument2: { soundBank: configuration.instrument2, volume: configuration.instrument2Volume },
    });
  }

  addLeadIn({ engine, session }: RhythmPlayback): void {
    const { countOff, abbreviatedCountOff, staves } = this.configuration;
    if (countOff) addCountOff(engine, session, staves[0]!.getBar(0, 0), abbreviatedCountOff);
  }

  addCycle({ engine, session }: RhythmPlayback): void {
    const { staves, twoVoices, swingEighths } = this.configuration;
    // As one long staff, so that a tied note sounds on through as many staves as it takes.
    const bars = staves.flatMap((staff) => staff.getBars());
    if (twoVoices) engine.addTwoStaffSystemBars(session, bars, { swingEighths });
    else engine.addBars(session, bars, { swingEighths });
  }

  isLooping(): boolean {
    return this.configuration.loop;
  }

  private returnStaff(staff: PositionedStaff, index: number): void {
    // It may belong before the one that is being written on.
    this.keepStaffEditing();
    const { staves, twoVoices } = this.configuration;
    // In place of the only staff there came a blank one.
    const others = index === 0 && isBlank(staves[0]!) ? staves.slice(1) : staves;
    this.changeMusic({ staves: others.toSpliced(index, 0, withVoices(staff, twoVoices)) });
  }

  private change(changes: Partial<FreePracticeConfiguration>): void {
    this.configuration = { ...this.configuration, ...changes };
    this.updateUI();
  }

  private changeMusic(changes: Partial<FreePracticeConfiguration>): void {
    this.change(changes);
    this.setStaves(this.configuration.staves);
    this.save();
    this.player.restart();
  }

  private setStaves(wanted: readonly PositionedStaff[]): void {
    const { tempo, twoVoices } = this.configuration;
    const staves = wanted.length > 0 ? [...wanted] : [createBlankStaff(undefined, twoVoices)];
    layoutStaves(staves, tempo);
    this.configuration = { ...this.configuration, staves };
  }

  /** Tells the beats of all staves when they are played. */
  private followSound(): void {
    let startNanos = this.player.timing?.startNanos ?? 0;
    for (const staff of this.configuration.staves) {
      staff.setBeatDataTimecodes(startNanos);
      startNanos += staff.getDuration();
    }
    this.updateUI();
  }
}
