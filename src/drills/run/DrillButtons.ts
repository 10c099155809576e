/** A button without a state is not drawn. A disabled one keeps its place and ignores clicks. */
export type DrillButtonState = "enabled" | "disabled" | undefined;

type DrillButton = "correct" | "erase" | "replay" | "pause" | "next" | "validate" | "finish";

/** The buttons below a drill: `correctButton` is the state of the first, `correctButtonHandler` what it does. */
export type DrillButtons = { readonly [Button in DrillButton as `${Button}Button`]?: DrillButtonState } & {
  readonly [Button in DrillButton as `${Button}ButtonHandler`]?: () => void;
};
