import type { ReactNode } from "react";

/** The square that every sign is drawn in, 24 units wide; a sign takes the colour of the text around it. */
export function Icon({ children }: { children: ReactNode }) {
  return (
    <svg className="Icon" width="24" height="24" viewBox="0 0 24 24" fill="currentColor" aria-hidden="true">
      {children}
    </svg>
  );
}
