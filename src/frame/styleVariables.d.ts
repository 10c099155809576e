import "react";

declare module "react" {
  /** Blocks hand colours and lengths to their style sheets in variables. */
  interface CSSProperties {
    [variable: `--${string}`]: string | number | undefined;
  }
}
