import type { DeepLinks, LinkOpening, LinkParameters } from './types';

/**
 * In milliseconds. Who opens a link and has to sign in first still gets there afterwards, but who signs out and in
 * again hours later doesn't.
 */
const LATEST_FOR = 10 * 60_000;

/** What all platforms share: `cameWith` is the link that the app was opened by. */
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
    onOpen(listener) {
      const own = (opening: LinkOpening) => listener(opening);
      listeners.add(own);
      return () => void listeners.delete(own);
    },
    open: opened,
    opened,
    shorten: async () => undefined,
  };
}
