/** A colour and a line width, put on a drawing context for one step of a drawing and taken off again. */
export class Paint {
  color: string;
  lineWidth: number;
  private previousAlpha = 1;
  private previousLineWidth = 1;

  constructor(color = "#000000", lineWidth = 1) {
    this.color = color;
    this.lineWidth = lineWidth;
  }

  /** `alpha` runs from 0, invisible, to 255. */
  applyTo(context: CanvasRenderingContext2D, alpha = 255): void {
    context.fillStyle = this.color;
    context.strokeStyle = this.color;
    this.previousLineWidth = context.lineWidth;
    context.lineWidth = this.lineWidth;
    this.previousAlpha = context.globalAlpha;
    context.globalAlpha = alpha / 255;
  }

  /** Leaves the colours: whoever draws next applies a paint of their own. */
  revert(context: CanvasRenderingContext2D): void {
    context.globalAlpha = this.previousAlpha;
    context.lineWidth = this.previousLineWidth;
  }
}
