import { closeSync, ftruncateSync, openSync } from 'node:fs';
import { Readable } from 'node:stream';
import type { RunningServer } from '@server/start';

export const MB = 1024 * 1024;
export const LARGE = 200 * MB;

/** Costs no room on a disk that knows files with holes. */
export function writeLargeFile(path: string) {
  const file = openSync(path, 'w');
  ftruncateSync(file, LARGE);
  closeSync(file);
}

/** The back-end stops reading the next file that it gets after 20 MB, until it is told to go on. */
export function holdNextUpload({ backend: { media } }: RunningServer) {
  const store = media.store.bind(media);
  let goOn!: () => void;
  const released = new Promise<void>(resolve => (goOn = resolve));
  const held = new Promise<void>(onHeld => {
    async function* withHalt(source: Readable) {
      let read = 0;
      for await (const piece of source as AsyncIterable<Buffer>) {
        read += piece.length;
        if (read > 20 * MB) {
          onHeld();
          await released;
        }
        yield piece;
      }
    }
    media.store = (source, name) => {
      media.store = store;
      return store(Readable.from(withHalt(source)), name);
    };
  });
  return { held, goOn };
}
