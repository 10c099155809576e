import type { AudioSession } from "./AudioSession";
import type { AudioSessionItem } from "./AudioSessionItem";
import { AudioSessionStatus } from "./AudioSessionStatus";
import type { AudioSource } from "./AudioSource";
import { AudioSourceStatus } from "./AudioSourceStatus";
import type { ChannelConfiguration } from "./ChannelConfiguration";

const maximumSample = 32768;
/** About 3 ms. */
const framesPerLeap = 128;

/** Adds sessions to the two sides of a buffer. It keeps its memory, so that no clean-up interrupts the sound. */
export class SessionMixer {
  /** The frames of one item, on their way into the buffer. */
  private samples = new Float32Array(0);

  constructor(private readonly onItemFinished: (source: AudioSource, session: AudioSession) => void) {}

  /**
   * Adds the next frames of a session, as many as a side holds. If they are late for their turn, it leaves out what it has
   * missed. Returns false when there is nothing left to play.
   */
  mix(session: AudioSession, left: Float32Array, right: Float32Array, timeNanos: number): boolean {
    const isStopping = session.status === AudioSessionStatus.Stopping;
    if (isStopping && session.framesFaded >= session.fadeOutLength) return false;
    const dueFrame = session.getDueFrame(timeNanos);
    const isInTime = dueFrame === session.numberOfFramesWritten;
    const hasMore = isInTime ? this.addTracks(session, left, right) : this.leap(session, dueFrame, left, right);
    clip(left);
    clip(right);
    session.numberOfFramesWritten += left.length;
    if (isStopping) session.framesFaded += left.length;
    return hasMore;
  }

  /** Goes on from a later frame. One place is faded into the other, because a jump would click. */
  private leap(session: AudioSession, frame: number, left: Float32Array, right: Float32Array): boolean {
    const makeSide = () => new Float32Array(left.length);
    const [oldLeft, oldRight, newLeft, newRight] = [makeSide(), makeSide(), makeSide(), makeSide()];
    this.addTracks(session, oldLeft, oldRight);
    session.numberOfFramesWritten = frame;
    const hasMore = this.addTracks(session, newLeft, newRight);
    addFadedOver(left, oldLeft, newLeft);
    addFadedOver(right, oldRight, newRight);
    return hasMore;
  }

  private addTracks(session: AudioSession, left: Float32Array, right: Float32Array): boolean {
    if (this.samples.length < 2 * left.length) this.samples = new Float32Array(2 * left.length);
    const bufferStart = session.numberOfFramesWritten;
    let hasMore = false;
    for (const track of session.getTracks()) {
      const items = track.getItems();
      let areAllFinished = true;
      for (let i = track.getLastFinishedItemIndex() + 1; i < items.length; i++) {
        const item = items[i]!;
        if (item.startFrame >= bufferStart + left.length) {
          hasMore = true;
          break;
        }
        if (isFinished(item, bufferStart)) {
          if (areAllFinished) track.setLastFinishedItemIndex(i);
          this.onItemFinished(item.audioSource, session);
        } else {
          areAllFinished = false;
          hasMore = true;
          this.addItem(session, item, track.getVolume() * item.volumeModifier, left, right);
        }
      }
    }
    return hasMore;
  }

  private addItem(
    session: AudioSession,
    item: AudioSessionItem,
    volume: number,
    left: Float32Array,
    right: Float32Array,
  ): void {
    const { samples } = this;
    const source = item.audioSource;
    const place = Math.max(0, item.startFrame - session.numberOfFramesWritten);
    const sessionFrame = session.numberOfFramesWritten + place;
    const frames = source.getSamples(samples, sessionFrame - item.startFrame, left.length - place);
    const channels = source.getChannelConfiguration();
    if (session.status === AudioSessionStatus.Stopping) {
      fadeOut(samples, frames, channels, session.framesFaded + place, session.fadeOutLength);
    }
    if (item.fadeOutStartFrame >= 0) {
      fadeOut(samples, frames, channels, sessionFrame - item.fadeOutStartFrame, item.fadeOutLength);
    }
    const leftGain = (item.leftPanModifier * volume) / maximumSample;
    const rightGain = (item.rightPanModifier * volume) / maximumSample;
    addFrames(samples, frames, channels, left, right, place, leftGain, rightGain);
  }
}

function isFinished(item: AudioSessionItem, frame: number): boolean {
  if (item.fadeOutStartFrame >= 0 && item.fadeOutStartFrame + item.fadeOutLength <= frame) return true;
  // While the file is being read, more may come: a sample that is late is heard again as soon as it has caught up.
  if (item.audioSource.getStatus() === AudioSourceStatus.Loading) return false;
  return item.startFrame + item.audioSource.getNumberOfFramesLoaded() <= frame;
}

/** `framesFaded` is how long the fade has lasted at the first of the frames; negative: it begins later. */
function fadeOut(
  samples: Float32Array,
  frames: number,
  channels: ChannelConfiguration,
  framesFaded: number,
  fadeLength: number,
): void {
  for (let frame = Math.max(0, -framesFaded); frame < frames; frame++) {
    const faded = framesFaded + frame;
    const factor = faded < fadeLength ? 1 - faded / fadeLength : 0;
    for (let i = frame * channels; i < (frame + 1) * channels; i++) samples[i]! *= factor;
  }
}

function addFadedOver(side: Float32Array, from: Float32Array, to: Float32Array): void {
  for (let i = 0; i < side.length; i++) {
    const share = Math.min(1, i / framesPerLeap);
    side[i]! += from[i]! * (1 - share) + to[i]! * share;
  }
}

function clip(side: Float32Array): void {
  for (let i = 0; i < side.length; i++) {
    if (side[i]! > 1) side[i] = 1;
    else if (side[i]! < -1) side[i] = -1;
  }
}

/**
 * The innermost loop of the program. It takes two frames at a time and reads them before it writes any, so that nothing
 * waits for what has just been written. That saves a third of the time.
 */
function addFrames(
  samples: Float32Array,
  frames: number,
  channels: ChannelConfiguration,
  left: Float32Array,
  right: Float32Array,
  place: number,
  leftGain: number,
  rightGain: number,
): void {
  // A mono frame has one sample for both sides.
  const toRight = channels - 1;
  const end = place + frames;
  let i = place;
  let sample = 0;
  for (; i + 1 < end; i += 2, sample += 2 * channels) {
    const next = sample + channels;
    const left0 = left[i]! + leftGain * samples[sample]!;
    const right0 = right[i]! + rightGain * samples[sample + toRight]!;
    const left1 = left[i + 1]! + leftGain * samples[next]!;
    const right1 = right[i + 1]! + rightGain * samples[next + toRight]!;
    left[i] = left0;
    right[i] = right0;
    left[i + 1] = left1;
    right[i + 1] = right1;
  }
  if (i < end) {
    left[i]! += leftGain * samples[sample]!;
    right[i]! += rightGain * samples[sample + toRight]!;
  }
}
