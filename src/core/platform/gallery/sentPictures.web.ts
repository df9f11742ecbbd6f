import { files } from '../files';
import { CHOSEN_ALBUM, inTurn, libraryFolder, readChunk, readIndex, writeChunk } from './browserLibrary';
import type { SentPictures } from './types';

/** Enough for many messages, so that the next one doesn't have to make room again. In bytes. */
const AT_ONCE = 50_000_000;

/** A file for each sent one, with its name on the server: a list would have to be rewritten with each picture. */
const markOf = (uri: string) => uri.replace(libraryFolder(), `${files.documentFolder}/Sent`);

const readMark = (uri: string) => files.readText(markOf(uri)).catch(() => '');

/** How many times each was chosen and hasn't been released: a form may be open below the chat that sends it too. */
const chosen = new Map<string, number>();

const timesChosen = (uri: string) => chosen.get(uri) ?? 0;

export const sentPictures: SentPictures = {
  noteChosen: uris => uris.forEach(uri => chosen.set(uri, timesChosen(uri) + 1)),
  release: uri => void chosen.set(uri, Math.max(0, timesChosen(uri) - 1)),

  async noteSent(uri, storedName) {
    if (uri.startsWith(`${libraryFolder()}/`)) await files.writeText(markOf(uri), storedName);
  },

  /** A file goes first, and its mark last, so that a removal that was cut off is completed by the next one. */
  remove: (isNeeded, isStored) =>
    inTurn(async () => {
      const removed: string[] = [];
      let size = 0;
      const index = await readIndex();
      for (let number = 0; number < index.length && size < AT_ONCE; number += 1) {
        if (!index[number]!.some(({ title }) => title === CHOSEN_ALBUM)) continue;
        const before = removed.length;
        const chunk = await readChunk(number);
        const storedNames = await Promise.all(chunk.map(saved => saved && readMark(saved.entry.node.image.uri)));
        for (const [i, saved] of chunk.entries()) {
          if (saved?.album !== CHOSEN_ALBUM || size >= AT_ONCE) continue;
          const { image } = saved.entry.node;
          const { uri, fileSize } = image;
          if (timesChosen(uri) > 0 || !isStored(image, storedNames[i] ?? '') || isNeeded(uri)) continue;
          await files.remove(uri);
          chunk[i] = null;
          removed.push(uri);
          size += fileSize ?? 0;
        }
        if (removed.length > before) await writeChunk(number, chunk, index);
        await Promise.all(removed.slice(before).map(uri => files.remove(markOf(uri))));
      }
      return removed;
    }),
};
