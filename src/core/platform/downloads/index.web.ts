import { files } from '../files';
import type { Downloads } from './types';

/** The browser reads the object URL while saving, so it can't be revoked right away. */
const READING_TIME = 60_000;
/** Repeats within this time are ignored: saving a file and then opening it would download it twice. */
const SAME_WISH = 5000;

const handedOut = new Map<string, number>();

async function handOut(uri: string, name: string) {
  if (!globalThis.document || Date.now() - (handedOut.get(uri) ?? 0) < SAME_WISH) return;
  handedOut.set(uri, Date.now());
  const address = URL.createObjectURL(await files.readBlob(uri));
  const link = Object.assign(document.createElement('a'), { href: address, download: name });
  document.body.append(link);
  link.click();
  link.remove();
  setTimeout(() => URL.revokeObjectURL(address), READING_TIME);
}

export const downloads: Downloads = {
  get folder() {
    return `${files.documentFolder}/Download`;
  },
  exists: uri => files.exists(uri),
  async save({ url, path }) {
    const { name } = await files.download(url, path);
    await handOut(path, name);
    return path;
  },
  moveIn: (uri, path) => files.move(uri, path),
  handOut,
};
