declare module "upng-js" {
  const UPNG: {
    /** Frames of eight-bit RGBA; with 0 colours nothing is lost. */
    encode(frames: ArrayBuffer[], width: number, height: number, colours: number, delaysMs?: number[]): ArrayBuffer;
  };
  export default UPNG;
}
