/** A place on the canvas, in its pixels. */
export class Point {
  x = 0;
  y = 0;

  set(x: number, y: number): void {
    this.x = x;
    this.y = y;
  }
}
