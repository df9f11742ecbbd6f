import { mkdirSync, mkdtempSync, openAsBlob, readdirSync, rmSync } from 'node:fs';
import { copyFile, mkdir, open, readdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, dirname, join } from 'node:path';
import { fetchBlob } from './fetchBlob';
import { freshAddress } from './freshAddress';
import type { Files, LocalFile } from './types';
import { withoutPosition } from './withoutPosition';

/**
 * Undefined until keepFilesIn or root sets it; after that it stays the same for the life of the
 * process.
 */
let folder: string | undefined;

/** Call it before the client accesses any file. Otherwise files go to a temporary folder. */
export function keepFilesIn(path: string) {
  if (folder) throw new Error('This client has used its files already');
  mkdirSync(path, { recursive: true });
  folder = path;
}

const TEMPORARY = 'vemochat-files-';

function isRunning(processId: number) {
  try {
    // Signal 0 delivers nothing and only tests whether the process exists. EPERM means that it
    // does, but belongs to another user, so it counts as running.
    return process.kill(processId, 0);
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'EPERM';
  }
}

/** Test runners kill their workers before they can delete their temporary folders. */
function removeLeftovers() {
  for (const name of readdirSync(tmpdir())) {
    // parseInt stops at the dash: "4711-Ab3xYz" gives 4711. Folders of running processes must
    // stay, as other test workers may be using them.
    if (!name.startsWith(TEMPORARY) || isRunning(Number.parseInt(name.slice(TEMPORARY.length)))) continue;
    rmSync(join(tmpdir(), name), { recursive: true, force: true });
  }
}

function root() {
  if (folder) return folder;
  removeLeftovers();
  folder = mkdtempSync(join(tmpdir(), `${TEMPORARY}${process.pid}-`));
  return folder;
}

const pathOf = (uri: string) => uri.replace(/^file:\/\//, '');

async function pathToWrite(uri: string) {
  const path = pathOf(uri);
  await mkdir(dirname(path), { recursive: true });
  return path;
}

const infoOf = async (uri: string): Promise<LocalFile | undefined> => {
  const found = await stat(pathOf(uri)).catch(() => undefined);
  // A folder gives undefined too, just like a missing path.
  return found?.isFile() ? { uri, name: basename(pathOf(uri)), size: found.size, type: '' } : undefined;
};

const readBlob = async (uri: string, type?: string): Promise<Blob> =>
  /^(?:data|blob|https?):/.test(uri) ? fetchBlob(uri) : openAsBlob(pathOf(uri), { type });

const remove = (uri: string) => rm(pathOf(uri), { recursive: true, force: true });

export const files: Files = {
  get cacheFolder() {
    return `file://${root()}/cache`;
  },
  get documentFolder() {
    return `file://${root()}/files`;
  },

  exists: async uri => (await stat(pathOf(uri)).catch(() => undefined)) !== undefined,
  info: infoOf,
  list: uri => readdir(pathOf(uri)).catch(() => []),
  makeFolder: async uri => void (await mkdir(pathOf(uri), { recursive: true })),

  writeText: async (uri, text) => writeFile(await pathToWrite(uri), text),
  writeBase64: async (uri, base64) => writeFile(await pathToWrite(uri), base64, 'base64'),
  copy: async (from, to) => copyFile(pathOf(from), await pathToWrite(to)),
  move: async (from, to) => rename(pathOf(from), await pathToWrite(to)),
  remove,

  readText: uri => readFile(pathOf(uri), 'utf8'),
  readBase64: uri => readFile(pathOf(uri), 'base64'),
  async readSlice(uri, start, end) {
    const file = await open(pathOf(uri));
    try {
      const { buffer, bytesRead } = await file.read(new Uint8Array(end - start), { position: start });
      // Near the end of the file fewer bytes arrive than were asked for. Of a 10-byte file, the
      // range 8 to 16 fills 2 of the 8 bytes, and the unused rest is cut off.
      return buffer.subarray(0, bytesRead);
    } finally {
      await file.close();
    }
  },
  readBlob,
  async appendToForm(form, field, { uri, name, type }) {
    form.append(field, await withoutPosition(await readBlob(uri, type)), name);
  },
  forgetForm: async () => {},

  async keep(source, name, type = '') {
    const uri = freshAddress(`${files.documentFolder}/picked`, name);
    const blob = typeof source === 'string' ? await readBlob(source) : source;
    await writeFile(await pathToWrite(uri), blob.stream());
    return { uri, name, size: blob.size, type: type || blob.type };
  },

  async download(url, to, { headers, signal, onProgress } = {}) {
    const answer = await fetch(url, { headers, signal });
    // Partial and empty answers such as 206 or 204 are refused too, not just errors.
    if (answer.status !== 200 || !answer.body) throw new Error(`The server answered ${answer.status}.`);
    const total = Number(answer.headers.get('content-length')) || 0;
    // The content grows under another name, so an interrupted download never looks like a finished
    // file, and an older file at the target survives a failure.
    const unfinished = `${await pathToWrite(to)}.part`;
    try {
      let received = 0;
      const file = await open(unfinished, 'w');
      try {
        for await (const chunk of answer.body) {
          await file.write(chunk);
          received += chunk.length;
          onProgress?.(received, total);
        }
      } finally {
        await file.close();
      }
      await rename(unfinished, pathOf(to));
    } finally {
      // After a successful rename nothing is left here, which `force` tolerates; after a failure
      // this deletes the partial file.
      await rm(unfinished, { force: true });
    }
    return (await infoOf(to))!;
  },

  viewableUri: async uri => uri,
  clear: async () => void (await Promise.all([files.cacheFolder, files.documentFolder].map(remove))),
};
