import { Log } from "../../../../core/errors/Log";
import type { Bar } from "../../../../music/rhythm/Bar";
import type { Staff } from "../../../../music/staff/Staff";
import type { DrillConfig } from "../../../rhythm/DrillConfig";
import type { RhythmPlayback } from "../../RhythmPlayback";
import { Attempt } from "../Attempt";
import { getTapLatencyNanos } from "../tapTiming";

/** The shortest lead at which the mixer still takes a bar, before the latency of the sound is added. */
const shortestLeadNanos = 300_000_000;
/** The lead of clicks that wait for no tap. It is long, so that a page that is busy for a while makes no hole. */
const safeLeadNanos = 2_000_000_000;

/**
 * The metronome that goes on behind a question, block after block. With any block the user may begin an attempt. A block
 * is the first bar. Where the staff goes on with other clicks, the first tap of an attempt puts these in.
 */
export class ImitationClicks {
  /** The first block that is not part of the question or of an attempt. */
  private freeFromNanos: number;
  private readonly blockNanos: number;
  /** From the start of a block: a later first tap is taken for the next one. */
  private readonly lastEntryNanos: number;
  private readonly leadNanos: number;
  /** Its first note comes too late in the bar for the other clicks to be put in then. Its block is the whole staff. */
  private readonly isAProblematicStaff: boolean;
  private readonly waitsForFirstTap: boolean;

  /** `startNanos` is that of the playback, which holds the question. */
  constructor(
    private readonly playback: RhythmPlayback,
    private readonly startNanos: number,
    private readonly staff: Staff,
    private readonly config: DrillConfig,
  ) {
    const { timeSignature } = staff.getBar(0, 0);
    const barNanos = staff.getBar(0, 0).getDuration();
    const areAllClicksAlike =
      !staff.isFalloutNoteDisplayed() && staff.getBars().every((bar) => bar.timeSignature.equals(timeSignature));
    const latestFirstTapNanos = new Attempt(staff, 0, 0, config).nonSilentTimecodes[0]! + config.timeLimit * 1_000_000;
    const leadNanos = shortestLeadNanos + playback.getLatencyNanos();
    const decisionNanos = leadNanos + getTapLatencyNanos();

    this.isAProblematicStaff = !areAllClicksAlike && latestFirstTapNanos > barNanos - decisionNanos;
    if (this.isAProblematicStaff) Log.I("Staff is a problematic staff");
    this.waitsForFirstTap = !areAllClicksAlike && !this.isAProblematicStaff;
    this.leadNanos = this.waitsForFirstTap ? leadNanos : safeLeadNanos;
    this.blockNanos = this.isAProblematicStaff ? staff.getDuration() : barNanos;
    this.lastEntryNanos = Math.max(latestFirstTapNanos, this.blockNanos - decisionNanos);
    this.freeFromNanos = this.getEndNanos();
  }

  /** To be called at short intervals. */
  keepAhead(nowNanos: number): void {
    this.addBlocksBeyond(nowNanos + this.leadNanos);
  }

  /** In the block that its first tap is meant for. */
  beginAttempt(firstTapNanos: number): Attempt {
    const blocksLetPass = Math.ceil((firstTapNanos - this.freeFromNanos - this.lastEntryNanos) / this.blockNanos);
    let startNanos = this.freeFromNanos + Math.max(0, blocksLetPass) * this.blockNanos;
    if (this.waitsForFirstTap) {
      this.addBlocksBeyond(startNanos);
      startNanos = this.getEndNanos() - this.blockNanos;
      this.addClicks(this.staff.getBars().slice(1), true);
    }
    const attempt = new Attempt(this.staff, 0, startNanos, this.config);
    this.freeFromNanos = attempt.endNanos;
    return attempt;
  }

  private addBlocksBeyond(timeNanos: number): void {
    const bars = this.isAProblematicStaff ? this.staff.getBars() : [this.staff.getBar(0, 0)];
    while (this.getEndNanos() <= timeNanos) this.addClicks(bars, this.isAProblematicStaff);
  }

  private addClicks(bars: readonly Bar[], isToTheEnd: boolean): void {
    const { engine, session } = this.playback;
    engine.addBars(session, bars, { metronomeOnly: true });
    if (isToTheEnd && this.staff.isFalloutNoteDisplayed()) {
      engine.addFalloutNote(session, this.staff.getLastBar()!, { metronomeOnly: true });
    }
  }

  private getEndNanos(): number {
    return this.startNanos + this.playback.session.getLastAddedBarEndTimecode();
  }
}
