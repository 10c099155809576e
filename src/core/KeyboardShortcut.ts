export enum KeyModifier {
  /** Command on macOS. */
  Ctrl = "Ctrl",
  Alt = "Alt",
  Shift = "Shift",
}

export interface KeyboardShortcut {
  /** As the platform names it ("ArrowLeft", "enter", " ", "t"); upper and lower case count as one. */
  readonly key: string;
  readonly modifiers?: readonly KeyModifier[];
}
