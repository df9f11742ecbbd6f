import type { FetchLaterScript } from './types';

let fetching: Promise<void> | undefined;

const addScript = (src: string) =>
  new Promise<void>((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), { src });
    script.onload = () => resolve();
    script.onerror = () => {
      script.remove();
      fetching = undefined;
      reject(new Error(`${src} could not be downloaded`));
    };
    document.head.append(script);
  });

/**
 * `scripts/arrangeScripts.ts` names the script in the page. Without it (in development) each `import()` fetches its
 * own.
 */
export const fetchLaterScript: FetchLaterScript = async () => {
  const src = globalThis.document?.querySelector('meta[name="later-script"]')?.getAttribute('content');
  if (src) await (fetching ??= addScript(src));
};
