/** When a beat of a staff is played, in nanoseconds, and the box that a moving cursor fills meanwhile, in canvas pixels. */
export class BeatData {
  /** Counted from 1 through all bars. */
  beat: number;
  timecode = 0;
  duration = 0;
  left = 0;
  top = 0;
  right = 0;
  bottom = 0;

  constructor(beat: number) {
    this.beat = beat;
  }

  reset(beat: number): void {
    Object.assign(this, new BeatData(beat));
  }
}
