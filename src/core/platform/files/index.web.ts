import { isDiskFull, withRoom } from '../room';
import { fetchBlob } from './fetchBlob';
import { fillInWorker } from './fillInWorker';
import { freshAddress } from './freshAddress';
import { toBase64 } from './toBase64';
import type { Files, LocalFile } from './types';
import { withoutPosition } from './withoutPosition';
import { withType } from './withType';

/** The browser's private file system also holds the database; the app's files have a folder of their own there. */
const ROOT = 'app-files';
const BEGINNING = 'file:///app/';

const cacheFolder = `${BEGINNING}cache`;
const documentFolder = `${BEGINNING}files`;

const isOwn = (uri: string) => uri.startsWith(BEGINNING);

function split(uri: string) {
  if (!isOwn(uri)) throw new Error('This address leads to none of the app’s own files.');
  const folders = uri.slice(BEGINNING.length).split('/').filter(Boolean);
  return { name: folders.pop() ?? '', folders };
}

async function openFolder(names: readonly string[], create = false) {
  let folder = await navigator.storage.getDirectory();
  // With `create`, missing folders are made at each level, the root included. Without it, a
  // missing one rejects with NotFoundError, which ifThere turns into undefined.
  for (const name of [ROOT, ...names]) folder = await folder.getDirectoryHandle(name, { create });
  return folder;
}

/** Resolves to undefined if the file or a parent folder is missing, or the path is a folder. */
async function ifThere<T>(looking: Promise<T>): Promise<T | undefined> {
  try {
    return await looking;
  } catch (error) {
    if (error instanceof DOMException && ['NotFoundError', 'TypeMismatchError'].includes(error.name)) return undefined;
    throw error;
  }
}

async function openFile(uri: string) {
  const { folders, name } = split(uri);
  return withType(await (await (await openFolder(folders)).getFileHandle(name)).getFile());
}

const describe = (uri: string, file: File): LocalFile => ({
  uri,
  name: file.name,
  size: file.size,
  type: file.type,
});

// --- Object URLs for images, valid while the page is open ---

const shown = new Map<string, Promise<string>>();

/**
 * Also covers what lies below a removed folder. The slash keeps "/a" from matching "/ab".
 */
function forget(uri: string) {
  for (const [known, address] of shown) {
    if (known !== uri && !known.startsWith(`${uri}/`)) continue;
    shown.delete(known);
    address.then(URL.revokeObjectURL, () => {});
  }
}

function viewableUri(uri: string) {
  if (!isOwn(uri)) return Promise.resolve(uri);
  const known = shown.get(uri);
  if (known) return known;
  const address = openFile(uri).then(file => URL.createObjectURL(file));
  // The promise is stored rather than its result, so calls that overlap share one object URL
  // instead of creating one each, of which only the last could be revoked.
  shown.set(uri, address);
  // Don't cache the failure: the file may be written later.
  address.catch(() => shown.delete(uri));
  return address;
}

// --- Reading and writing ---

async function readBlob(uri: string, type?: string): Promise<Blob> {
  const file = isOwn(uri) ? await openFile(uri) : await fetchBlob(uri);
  // Slicing the whole range is how a blob gets another type, as its own can't be changed.
  return type && type !== file.type ? file.slice(0, file.size, type) : file;
}

type Content = ReadableStream<Uint8Array<ArrayBuffer>> | Blob | string;

/** The new content becomes visible only once it is completely written. */
async function fill(handle: FileSystemFileHandle, content: Content): Promise<void> {
  const writable = await handle.createWritable();
  try {
    if (content instanceof ReadableStream) {
      // pipeTo closes the writable when the stream ends; the other branch has to do so itself.
      await content.pipeTo(writable);
    } else {
      await writable.write(content);
      await writable.close();
    }
  } catch (error) {
    // A failure to abort is ignored, so that it doesn't hide the first error.
    await writable.abort().catch(() => {});
    // A stream is used up by the first attempt and can't be retried. This also ends the recursion,
    // since the retry below passes a stream.
    if (content instanceof ReadableStream || isDiskFull(error)) throw error;
    // On a full disk, browsers often say that the content can't be read. A stream takes longer, but gets the true error.
    await fill(handle, new Blob([content]).stream());
  }
}

async function write(uri: string, content: Content) {
  const { folders, name } = split(uri);
  const folder = await openFolder(folders, true);
  const handle = await folder.getFileHandle(name, { create: true });
  try {
    if ('createWritable' in handle) {
      await fill(handle, content);
    } else {
      // The worker reads its content in slices, which takes a Blob.
      const blob = content instanceof Blob ? content : await new Response(content).blob();
      await fillInWorker([ROOT, ...folders, name], blob);
    }
  } catch (error) {
    // Getting the handle has already created an empty file, which would otherwise pass for a real
    // one. A file that still holds its earlier content is left alone.
    if ((await handle.getFile()).size === 0) await folder.removeEntry(name);
    throw error;
  }
  // Only now is the old content replaced, so an object URL made from it would show a stale image.
  forget(uri);
}

async function remove(uri: string) {
  const { folders, name } = split(uri);
  const folder = await ifThere(openFolder(folders));
  if (folder) await ifThere(folder.removeEntry(name, { recursive: true }));
  forget(uri);
}

/** In bytes. What is larger can't be sent, so no photo should go for it. */
const LARGEST = 100 * 2 ** 20;

/** Texts are small, and the list of a browser's photos is written while room is made. */
const writeLarge = (uri: string, content: Blob) =>
  content.size > LARGEST ? write(uri, content) : withRoom(() => write(uri, content));

const copy = async (from: string, to: string) => writeLarge(to, await readBlob(from));

function counting(total: number, onProgress: (received: number, total: number) => void) {
  let received = 0;
  // Chunks pass through unchanged; only their lengths are added up for the progress report.
  return new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
    transform(chunk, controller) {
      received += chunk.length;
      onProgress(received, total);
      controller.enqueue(chunk);
    },
  });
}

export const files: Files = {
  cacheFolder,
  documentFolder,

  async exists(uri) {
    const { folders, name } = split(uri);
    const folder = await ifThere(openFolder(folders));
    if (!folder) return false;
    // Asking for a file where a folder lies gives a TypeMismatchError, hence undefined, and the
    // second lookup then finds the folder.
    const found = (await ifThere(folder.getFileHandle(name))) ?? (await ifThere(folder.getDirectoryHandle(name)));
    return found !== undefined;
  },
  async info(uri) {
    const file = await ifThere(openFile(uri));
    return file && describe(uri, file);
  },
  async list(uri) {
    const { folders, name } = split(uri);
    const folder = await ifThere(openFolder([...folders, name]));
    return folder ? Array.fromAsync(folder.keys()) : [];
  },
  async makeFolder(uri) {
    const { folders, name } = split(uri);
    await openFolder([...folders, name], true);
  },

  writeText: write,
  async writeBase64(uri, base64) {
    // Fetching a data URL leaves the decoding of the base64 to the browser.
    await writeLarge(uri, await readBlob(`data:application/octet-stream;base64,${base64}`));
  },
  copy,
  async move(from, to) {
    await copy(from, to);
    // The source goes only after the copy is complete, so a failed write loses nothing.
    await remove(from);
  },
  remove,

  readText: async uri => (await readBlob(uri)).text(),
  readBase64: async uri => toBase64(await readBlob(uri)),
  readSlice: async (uri, start, end) => new Uint8Array(await (await readBlob(uri)).slice(start, end).arrayBuffer()),
  readBlob,
  async appendToForm(form, field, { uri, name, type }) {
    form.append(field, await withoutPosition(await readBlob(uri, type)), name);
  },
  forgetForm: async () => {},

  async keep(source, name, type) {
    const blob = typeof source === 'string' ? await readBlob(source) : source;
    const uri = freshAddress(`${documentFolder}/picked`, name);
    await writeLarge(uri, blob);
    return { uri, name, size: blob.size, type: type || blob.type };
  },

  download: (url, to, { headers, signal, onProgress } = {}) =>
    withRoom(async () => {
      // The fetch belongs inside the callback: a body can be read only once, so another run needs
      // a new answer.
      const answer = await fetch(url, { headers, signal });
      if (answer.status !== 200 || !answer.body) throw new Error(`The server answered ${answer.status}.`);
      // A missing header gives 0, which stands for an unknown total.
      const total = Number(answer.headers.get('content-length')) || 0;
      await write(to, onProgress ? answer.body.pipeThrough(counting(total, onProgress)) : answer.body);
      return describe(to, await openFile(to));
    }),

  viewableUri,

  async clear() {
    await Promise.all([cacheFolder, documentFolder].map(remove));
  },
};
