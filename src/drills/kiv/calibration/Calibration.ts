import { getEstimatedAudioLatency } from "../../../audio/audioEngines";
import { getCurrentRhythmAudioEngine } from "../../../audio/getRhythmAudioEngine";
import { DataStore } from "../../../core/stores/DataStore";
import { CalibrationStep } from "./CalibrationStep";
import { beatNanos } from "./Clicks";
import { measureTapLatency } from "./measureTapLatency";
import { Pulse } from "./Pulse";

const { NotStarted, Introduction, Listen, Synchronized, Accurate, Ready, Tap, Done, Continue } = CalibrationStep;

const tapsNeeded = 12;
/** Asked for once more where those say nothing: beginners look for the beat at first, and an unsteady hand takes longer. */
const furtherTaps = 6;
/** Time to read what this is about, before the first click. */
const introductionNanos = 3_636_000_000;
/** So that the button is still seen to go down. */
const finishDelayMs = 150;

/** The number of clicks that have been heard when a step gives way to the next. */
const clicksUntilNextStep = new Map([
  [Introduction, 1],
  [Listen, 5],
  [Synchronized, 9],
  [Accurate, 13],
  [Ready, 15],
]);

/** The same in beats after the last tap that was needed. */
const beatsUntilNextStep = new Map([
  [Done, 2],
  [Continue, 5],
]);

/**
 * Finds out how late the user's taps arrive, and keeps it for the drills, which take it off every tap. Times are in
 * nanoseconds of the page's clock.
 */
export class Calibration {
  step = NotStarted;
  /** Whether it begins again because the last taps did not follow the clicks. */
  isRepeated = false;
  /** Whether they did not do so the second time either. Then the sound device's own word counts, and nobody is kept. */
  isReported = false;
  private taps: number[] = [];
  private tapsWanted = tapsNeeded;
  private latency = 0;
  private clicksDueNanos = Infinity;
  /** When the last tap came that was needed. */
  private enoughNanos = Infinity;
  private pendingFinish?: ReturnType<typeof setTimeout>;
  private readonly pulse = new Pulse();

  constructor(private readonly updateUI: () => void) {}

  open(): void {
    this.pulse.open();
  }

  close(): void {
    clearTimeout(this.pendingFinish);
    this.pulse.close();
  }

  /** Goes on as far as the time allows. To be called at short intervals. */
  tick(timeNanos: number): void {
    // Taps to clicks that nobody hears tell nothing.
    if (this.step < Done && this.pulse.isLost()) this.restart();
    if (this.step === NotStarted) {
      this.clicksDueNanos = timeNanos + introductionNanos;
      this.goTo(Introduction);
    } else if (this.isStepOver(timeNanos)) {
      this.goTo(this.step + 1);
    }
    if (timeNanos >= this.clicksDueNanos) this.pulse.play(timeNanos);
  }

  hasTaps(): boolean {
    return this.taps.length > 0;
  }

  /** Whether more taps are asked for, since the first ones did not follow the clicks. */
  isExtended(): boolean {
    return this.tapsWanted > tapsNeeded;
  }

  getNumberOfMissingTaps(): number {
    return Math.max(0, this.tapsWanted - this.taps.length);
  }

  /** Can be handed on as it is, to a button for example. */
  readonly tap = (timeNanos: number): void => {
    if (this.step < Tap || this.isReported) return;
    this.taps.push(timeNanos);
    if (this.getNumberOfMissingTaps() === 0) {
      const latency = this.measure();
      // Further taps can make it better, and never useless.
      if (latency !== undefined) this.latency = latency;
      if (this.step === Tap) {
        if (latency === undefined) return this.goOnUnmeasured();
        this.enoughNanos = timeNanos;
        this.step = Done;
      }
    }
    this.updateUI();
  };

  /** During the introduction, starts the clicks at once. Later, begins the whole calibration again. */
  startOrRestart(): void {
    if (this.step <= Introduction) this.startClicks();
    else this.restart();
  }

  skipIntroduction(): void {
    if (this.step >= Tap) return;
    if (this.step <= Introduction) this.startClicks();
    this.goTo(Tap);
  }

  finish(onKept?: () => void): void {
    clearTimeout(this.pendingFinish);
    this.pendingFinish = setTimeout(() => {
      if (this.step < Done) return;
      // 0 would say that nothing has been measured yet.
      DataStore.dispatch({ type: "SetAudioLatency", payload: { latency: Math.max(1, this.latency) } });
      onKept?.();
    }, finishDelayMs);
  }

  private measure(): number | undefined {
    const clicks = this.pulse.getClicks();
    if (!clicks) return undefined;
    return measureTapLatency(this.taps, clicks) ?? measureTapLatency(this.taps.slice(-tapsNeeded), clicks);
  }

  private isStepOver(timeNanos: number): boolean {
    const clicks = clicksUntilNextStep.get(this.step);
    if (clicks !== undefined) return this.pulse.countHeard(timeNanos) >= clicks;
    const beats = beatsUntilNextStep.get(this.step);
    return beats !== undefined && timeNanos >= this.enoughNanos + beats * beatNanos;
  }

  private startClicks(): void {
    this.clicksDueNanos = 0;
    this.goTo(Introduction);
  }

  /** After taps from which nothing could be measured. */
  private goOnUnmeasured(): void {
    if (this.tapsWanted === tapsNeeded) {
      this.tapsWanted += furtherTaps;
    } else if (this.isRepeated) {
      this.isReported = true;
      this.latency = getEstimatedAudioLatency(getCurrentRhythmAudioEngine());
      this.step = Done;
    } else {
      this.restart();
      this.isRepeated = true;
    }
    this.updateUI();
  }

  private restart(): void {
    this.pulse.stop();
    this.isRepeated = false;
    this.isReported = false;
    this.taps = [];
    this.tapsWanted = tapsNeeded;
    this.clicksDueNanos = Infinity;
    this.goTo(NotStarted);
  }

  private goTo(step: CalibrationStep): void {
    this.step = step;
    this.updateUI();
  }
}
