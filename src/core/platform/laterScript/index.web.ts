import type { FetchLaterScript } from './types';

let fetching: Promise<void> | undefined;

/** `scripts/arrangeScripts.ts` names the script in the page. In development each `import()` fetches its own. */
const scriptOf = (page?: Document) => page?.querySelector('meta[name="later-script"]')?.getAttribute('content');

/** A newer version of the app has replaced the script by one with another name, so retrying would never succeed. */
async function reloadIfReplaced(src: string) {
  const response = await fetch(location.href, { cache: 'no-cache', headers: { accept: 'text/html' } });
  const current = scriptOf(new DOMParser().parseFromString(await response.text(), 'text/html'));
  if (current && current !== src) location.reload();
}

const addScript = (src: string) =>
  new Promise<void>((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), { src });
    script.onload = () => resolve();
    script.onerror = () => {
      script.remove();
      fetching = undefined;
      reject(new Error(`${src} could not be downloaded`));
      // Fails when offline, which the rejection above already reports.
      reloadIfReplaced(src).catch(() => {});
    };
    document.head.append(script);
  });

export const fetchLaterScript: FetchLaterScript = async () => {
  const src = scriptOf(globalThis.document);
  if (src) await (fetching ??= addScript(src));
};
