import type { JSHandle, Page } from "playwright-core";

interface Fiber {
  readonly memoizedProps: Record<string, unknown> | null;
  readonly return: Fiber | null;
}

/** Finds the value that React has handed, under this name, to the nearest component around an element. */
export function findProp<Value>(page: Page, selector: string, name: string): Promise<JSHandle<Value>> {
  return page.locator(selector).evaluateHandle((element, name) => {
    const key = Object.keys(element).find((key) => key.startsWith("__reactFiber"))!;
    for (let fiber = Reflect.get(element, key) as Fiber | null; fiber; fiber = fiber.return) {
      if (fiber.memoizedProps?.[name]) return fiber.memoizedProps[name];
    }
    throw new Error(`No component around the element is given "${name}".`);
  }, name) as Promise<JSHandle<Value>>;
}
