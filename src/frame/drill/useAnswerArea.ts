import { useEffect, useRef } from "react";
import { useTexts } from "../useTexts";

/**
 * The properties of the place where a question is answered or a rhythm written. When Start or Next has opened it, the focus
 * goes on to that place: there it is in nobody's way, and the screen hears all of its keys.
 */
export function useAnswerArea(question: unknown, name?: string) {
  const { getString } = useTexts();
  const ref = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const focused = document.activeElement;
    const isLeft = focused === document.body || focused?.matches(":disabled, .DrillBottomNavigation__Right *");
    if (question && isLeft) ref.current?.focus({ preventScroll: true });
  }, [question]);
  return {
    ref,
    // Screen readers keep letters, digits and Space to themselves everywhere else.
    role: "application",
    "aria-label": name ?? getString("drill_your_answer", "drill"),
    tabIndex: -1,
  } as const;
}
