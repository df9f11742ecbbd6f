import type { FetchLaterScript, ReloadIfReplaced } from './types';

let fetching: Promise<void> | undefined;

/** `scripts/arrangeScripts.ts` names the script in the page. In development each `import()` fetches its own. */
const scriptOf = (page?: Document) => page?.querySelector('meta[name="later-script"]')?.getAttribute('content');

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

export const fetchLaterScript: FetchLaterScript = async () => {
  const src = scriptOf(globalThis.document);
  if (src) await (fetching ??= addScript(src));
};

/** The first scripts name all other files, so they have other names themselves in every version. */
const versionOf = (page: Document) =>
  [scriptOf(page), ...Array.from(page.querySelectorAll('script[defer]'), script => script.getAttribute('src'))].join();

async function compareVersions() {
  const response = await fetch(location.href, { cache: 'no-cache', headers: { accept: 'text/html' } });
  const current = new DOMParser().parseFromString(await response.text(), 'text/html');
  if (response.ok && scriptOf(current) && versionOf(current) !== versionOf(document)) location.reload();
}

let comparing: Promise<void> | undefined;

export const reloadIfReplaced: ReloadIfReplaced = () => {
  if (!scriptOf(globalThis.document)) return;
  // Fails when offline, as has whatever could not be downloaded.
  comparing ??= compareVersions()
    .catch(() => {})
    .finally(() => (comparing = undefined));
};
