import { SharedAudioContext } from "../../../../audio/mixer/SharedAudioContext";
import { AppId } from "../../../../core/AppId";
import { loopIntervalMs } from "../../../../core/build";
import type { TwoVoiceLayout } from "../../../../core/choices/TwoVoiceLayout";
import { SettingsStore } from "../../../../core/stores/SettingsStore";
import type { RandomInt } from "../../../../core/utils/RandomInt";
import { currentTimeMilliseconds, nanoTime } from "../../../../core/utils/time";
import type { CustomDrill } from "../../../custom/CustomDrill";
import type { DrillContentProps } from "../../../DrillProps";
import { addCountOff, type CountOff } from "../../countOff";
import type { RhythmDrillRun, RhythmRunScreen } from "../../RhythmDrillRun";
import { RhythmDrillState } from "../../RhythmDrillState";
import type { RhythmPlayback } from "../../RhythmPlayback";
import { Attempt } from "../Attempt";
import { advanceStatus, areTapsTaken, getTapLatencyNanos } from "../tapTiming";
import { getVoiceOfHand, getVoiceOfOctave, type Hand } from "../voices";
import { createCarbonCopy } from "./createCarbonCopy";
import { ReadingPrecision } from "./ReadingPrecision";
import { applySilentMode, isSilentMode, setSilentMode } from "./silentMode";
import { StaffStream } from "./StaffStream";

/** Two are shown, and the third settles how the second ends. */
const stavesAtFirst = 3;
const stavesAhead = 4;
/** Time to see the marks of the staff that has ended an arcade drill. */
const arcadeEndMs = 600;

/** The one playback of a reading, once it is known when it began. */
interface Playing {
  readonly playback: RhythmPlayback;
  readonly countOff: CountOff;
  readonly startNanos: number;
  readonly latencyNanos: number;
}

/** One run of a reading in one or two voices, from the count-off to the results. */
export class ReadingRun implements RhythmDrillRun {
  readonly state: RhythmDrillState;
  readonly stream: StaffStream;
  /** For each staff whose time is known, one for each voice. */
  readonly attempts: (readonly Attempt[])[] = [];
  /** The one that is heard, counted from 1. */
  currentStaffNumber = 1;
  /** The beat of the count-off that was heard last. */
  countedBeat?: number;
  playing?: Playing;
  /** There with the results of a classic drill. */
  carbonCopyCustomDrill?: CustomDrill;

  private readonly precision: ReadingPrecision;
  /** For each voice. */
  private readonly waitingTaps: readonly number[][];
  private playback?: RhythmPlayback;
  private numberOfQueuedStaves = 0;
  private mayBegin = false;
  private loop?: ReturnType<typeof setInterval>;
  private pendingEnd?: ReturnType<typeof setTimeout>;

  constructor(
    props: DrillContentProps,
    private readonly screen: RhythmRunScreen,
    random?: RandomInt,
  ) {
    this.state = new RhythmDrillState(props, screen, random);
    this.stream = new StaffStream(this.state);
    this.precision = new ReadingPrecision(this.state.stats);
    this.waitingTaps = this.state.isTwoVoice ? [[], []] : [[]];
  }

  setProps(props: DrillContentProps): void {
    this.state.props = props;
  }

  open(): void {
    this.state.open();
    if (this.stream.generateUpTo(stavesAtFirst)) this.loop = setInterval(() => this.tick(nanoTime()), loopIntervalMs);
  }

  close(): void {
    clearInterval(this.loop);
    clearTimeout(this.pendingEnd);
    this.state.close();
  }

  /** The first staves can be seen. The count-off follows as soon as there is sound. */
  begin(): void {
    this.mayBegin = true;
  }

  onBeforeShowingChangeTempoPopup(): void {
    this.halt();
  }

  onTempoChanged(): void {
    // Beside the results, a new tempo is for the next run.
    if (this.state.outcome) this.screen.restartDrill();
    else this.beginAgain();
  }

  onTempoChangeCancelled(): void {
    this.beginAgain();
  }

  /** The upper voice is 0. */
  tap(timeNanos: number, voice = 0): void {
    if (areTapsTaken(this.state.status)) this.waitingTaps[voice]!.push(timeNanos - getTapLatencyNanos());
  }

  /** A single voice takes either hand. */
  tapWithHand(timeNanos: number, hand: Hand, layout: TwoVoiceLayout): void {
    this.tap(timeNanos, this.state.isTwoVoice ? getVoiceOfHand(hand, layout) : 0);
  }

  /** A single voice takes any key. */
  tapOnInstrument(timeNanos: number, octave: number): void {
    this.tap(timeNanos, this.state.isTwoVoice ? getVoiceOfOctave(octave) : 0);
  }

  toggleSilentMode(): void {
    setSilentMode(!isSilentMode());
    if (this.playback) applySilentMode(this.playback.session);
  }

  private tick(nowNanos: number): void {
    const { playing } = this;
    try {
      if (playing) this.keepAhead(playing);
      else if (!this.playback && this.mayBegin && this.state.sound.isReady) this.play();
    } catch (error) {
      this.halt();
      this.state.onAudioFailed("error_processing_audio_reading", error);
      this.beginAgain();
    }
    if (!this.playing) return;
    this.followSound(this.playing, nowNanos);
    this.judge(this.playing, nowNanos);
  }

  // Sound

  private play(): void {
    const playback = this.state.sound.getNewPlayback();
    this.playback = playback;
    const { abbreviatedCountOff } = SettingsStore.getState()[AppId.KIV];
    const firstBar = this.stream.staves[0]!.getBar(0, 0);
    const countOff = addCountOff(playback.engine, playback.session, firstBar, abbreviatedCountOff);
    this.queueStaves(playback);
    const follow = (startNanos: number) => {
      this.playing = { playback, countOff, startNanos, latencyNanos: playback.getLatencyNanos() };
      this.timeStaves(this.playing);
    };
    const startOver = () => {
      this.halt();
      this.beginAgain();
    };
    // In the middle of a silent reading the sound would begin with its count-off.
    playback.start((startNanos) => (this.playing ? startOver() : follow(startNanos)), startOver);
    applySilentMode(playback.session);
    // A rhythm can be read without any sound device: the count-off can be seen too.
    if (!SharedAudioContext.hasDevice()) follow(nanoTime());
  }

  /** One staff at a time, so that the mixer gets its turn in between. */
  private keepAhead(playing: Playing): void {
    const { stream } = this;
    if (!stream.generateUpTo(Math.min(stream.staves.length + 1, this.currentStaffNumber + stavesAhead))) {
      this.halt();
      return;
    }
    this.queueStaves(playing.playback);
    this.timeStaves(playing);
  }

  private queueStaves(playback: RhythmPlayback): void {
    const { stream } = this;
    while (this.numberOfQueuedStaves < stream.getNumberOfSettledStaves()) {
      const index = this.numberOfQueuedStaves++;
      const { swingEighths } = this.state.config;
      playback.addStaff(stream.staves[index]!, { swingEighths, tieExtensions: stream.getTieExtensions(index) });
    }
  }

  /** Tells cursor and judgement when the queued staves sound. */
  private timeStaves({ startNanos, countOff }: Playing): void {
    const { attempts } = this;
    while (attempts.length < this.numberOfQueuedStaves) {
      const staff = this.stream.staves[attempts.length]!;
      const staffNanos = attempts.at(-1)?.[0]!.endNanos ?? startNanos + countOff.durationNanos;
      staff.setBeatDataTimecodes(staffNanos);
      attempts.push(this.waitingTaps.map((_, voice) => new Attempt(staff, voice, staffNanos, this.state.config)));
    }
  }

  private followSound({ startNanos, latencyNanos, countOff }: Playing, nowNanos: number): void {
    const { state, attempts } = this;
    const heardNanos = nowNanos - latencyNanos;
    const status = advanceStatus(state.status, startNanos + countOff.durationNanos - heardNanos);
    const countedBeat = countOff.beats.findLast(({ onsetNanos }) => startNanos + onsetNanos <= heardNanos)?.number;
    let staffNumber = this.currentStaffNumber;
    while (staffNumber < attempts.length && attempts[staffNumber]![0]!.startNanos <= heardNanos) staffNumber++;
    if (status === state.status && countedBeat === this.countedBeat && staffNumber === this.currentStaffNumber) return;
    state.status = status;
    this.countedBeat = countedBeat;
    this.currentStaffNumber = staffNumber;
    this.screen.updateUI();
  }

  /** A reading cannot be taken up where it was halted. Results stay, also those of an arcade drill so far. */
  private beginAgain(): void {
    const { isArcade, stats, outcome } = this.state;
    if (outcome) return;
    if (isArcade && stats.numberOfCorrectQuestions > 0) this.finish();
    else this.screen.restartDrill();
  }

  private halt(): void {
    clearInterval(this.loop);
    this.state.sound.stop();
    this.playing = undefined;
    this.screen.updateUI();
  }

  // Answers

  /** The oldest staff that has no verdict yet. Taps for the one after it wait until it has. */
  private judge({ latencyNanos }: Playing, nowNanos: number): void {
    const index = this.state.stats.numberOfQuestions;
    const voices = this.attempts[index];
    if (!voices) return;
    const { endNanos } = voices[0]!;
    const isLast = index + 1 === this.stream.length;
    for (const attempt of voices) {
      const boundary = isLast ? undefined : { lastNanos: attempt.timecodes.at(-1)!, nextNanos: endNanos };
      if (attempt.takeTaps(this.waitingTaps[attempt.voice]!, boundary)) this.screen.updateUI();
    }
    if (nowNanos >= endNanos + 2 * latencyNanos && !voices.some((attempt) => attempt.canStillBeMet(nowNanos))) {
      this.onStaffAnswered(voices);
    }
  }

  private onStaffAnswered(voices: readonly Attempt[]): void {
    const { state } = this;
    const isCorrect = voices.every((attempt) => attempt.isCorrect());
    state.stats.numberOfQuestions++;
    if (isCorrect) state.stats.numberOfCorrectQuestions++;
    for (const { feedbacks } of voices) this.precision.add(feedbacks);
    state.postQuestionAnswered(isCorrect);
    this.screen.updateUI();
    if (!state.isOver()) return;
    state.storeResult();
    clearInterval(this.loop);
    if (state.isArcade) this.pendingEnd = setTimeout(() => this.finish(), arcadeEndMs);
    else this.finish();
  }

  private finish(): void {
    const { props, config } = this.state;
    const now = new Date(currentTimeMilliseconds());
    this.carbonCopyCustomDrill = createCarbonCopy(props, config, this.stream.staves, now);
    this.state.finishDrill();
  }
}
