// Measurements that run inside the page, so that the time of talking to the browser is no part of them.
import type { Locator, Page } from '@playwright/test';

interface Fiber {
  flags: number;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
  stateNode: unknown;
}

declare global {
  interface Window {
    /** The rows in which a component has rendered. Undefined while nobody counts. */
    renderedRows?: Set<Element>;
    databaseRequests: number;
    measured: Promise<{ ms: number; frames: number }>;
  }
}

/**
 * Must run before the app does. React reports its commits to the hook of its developer tools, also in production.
 * `row` is the selector of the rows to count.
 */
export function installProbes(row = '[data-testid="message"]') {
  const PERFORMED_WORK = 1;
  const elementOf = (fiber: Fiber | null): Element | undefined =>
    fiber ? (fiber.stateNode instanceof Element ? fiber.stateNode : elementOf(fiber.child)) : undefined;
  function visit(fiber: Fiber) {
    const rendered = fiber.flags & PERFORMED_WORK ? elementOf(fiber)?.closest(row) : undefined;
    if (rendered) window.renderedRows?.add(rendered);
    // Children that weren't touched are the same objects as before, with the flags of an earlier commit.
    if (fiber.child === fiber.alternate?.child) return;
    for (let child = fiber.child; child; child = child.sibling) visit(child);
  }
  const hook = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot: (_: number, root: { current: Fiber }) => window.renderedRows && visit(root.current),
  };
  Object.assign(window, { __REACT_DEVTOOLS_GLOBAL_HOOK__: hook, databaseRequests: 0 });

  const post = Worker.prototype.postMessage;
  Worker.prototype.postMessage = function (this: Worker, message: { data?: { source?: string } }, ...rest: unknown[]) {
    // The app sends this once a minute, whatever else happens.
    if (message.data?.source !== 'pragma user_version') window.databaseRequests += 1;
    Reflect.apply(post, this, [message, ...rest]);
  };
}

/** How many rows render, and how many requests the database's worker gets, because of `work`. */
export async function countWork(page: Page, work: () => Promise<unknown>) {
  const QUIET = 1500;
  await page.waitForTimeout(QUIET);
  await page.evaluate(() => void Object.assign(window, { renderedRows: new Set(), databaseRequests: 0 }));
  await work();
  await page.waitForTimeout(QUIET);
  return page.evaluate(() => {
    const counts = { rows: window.renderedRows!.size, requests: window.databaseRequests };
    delete window.renderedRows;
    return counts;
  });
}

/** From the click on `control` to the first frame in which an element of the screen in front shows the text. */
export async function timeUntilShown(control: Locator, selector: string, text: string) {
  const page = control.page();
  await page.evaluate(
    wanted => {
      const isShown = (element: Element) => {
        if (!element.textContent.includes(wanted.text) || element.closest('[inert]')) return false;
        const { top, left, bottom } = element.getBoundingClientRect();
        return (
          element.checkVisibility({ opacityProperty: true }) && bottom > 0 && top < innerHeight && left < innerWidth
        );
      };
      const measure = async ({ timeStamp }: Event) => {
        for (let frames = 1; ; frames += 1) {
          await new Promise(requestAnimationFrame);
          if ([...document.querySelectorAll(wanted.selector)].some(isShown))
            return { ms: performance.now() - timeStamp, frames };
        }
      };
      window.measured = new Promise(resolve =>
        addEventListener('click', event => resolve(measure(event)), { capture: true, once: true }),
      );
    },
    { selector, text },
  );
  await control.click();
  return page.evaluate(() => window.measured);
}
