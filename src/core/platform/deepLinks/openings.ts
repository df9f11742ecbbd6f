import type { DeepLinks, LinkOpening, LinkParameters } from './types';

/**
 * How long a link stays pending, in milliseconds: long enough to sign in first, but not so long that a sign-in hours
 * later opens it again.
 */
const LATEST_FOR = 10 * 60_000;

/** The logic shared by all platforms. `cameWith` returns the link that launched the app. */
export function linkOpenings(
  cameWith: () => Promise<string | undefined>,
): DeepLinks & { opened(address: string): void } {
  const listeners = new Set<(opening: LinkOpening) => void>();
  const startedAt = Date.now();
  let newest: { parameters: LinkParameters; at: number } | undefined;

  function opened(address: string) {
    const parameters = { url: address };
    newest = { parameters, at: Date.now() };
    for (const listener of listeners) listener({ parameters });
  }

  return {
    async latest() {
      if (!newest) {
        const url = await cameWith();
        if (url) newest ??= { parameters: { url }, at: startedAt };
      }
      return newest && Date.now() - newest.at < LATEST_FOR ? newest.parameters : undefined;
    },
    forget() {
      newest = { parameters: {}, at: -Infinity };
    },
    onOpen(listener) {
      const own = (opening: LinkOpening) => listener(opening);
      listeners.add(own);
      return () => void listeners.delete(own);
    },
    open: opened,
    opened,
  };
}
