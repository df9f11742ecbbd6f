import { Directory, File, FileMode, Paths, type FileHandle } from 'expo-file-system';
import { escapeAddress, escapeWebAddress } from './escapeAddress';
import { freshAddress } from './freshAddress';
import { toBase64 } from './toBase64';
import type { Files, LocalFile } from './types';
import { positionPatches } from './whereTaken';

/** Other libraries keep their files beside this folder. */
const ownFolder = (parent: Directory) => `${parent.uri.replace(/\/$/, '')}/files`;

const cacheFolder = ownFolder(Paths.cache);
const documentFolder = ownFolder(Paths.document);

/** The file at a URI or, in shared storage, a bare path. The helpers here are also used by other Android services. */
export const fileAt = (uri: string) => new File(escapeAddress(uri));

export const folderAt = (uri: string) => new Directory(escapeAddress(uri));

/** The library only detects the type of ASCII names without spaces, so fall back to a dummy name with the extension. */
export function typeOf(file: File): string {
  const extension = /\.\w+$/.exec(file.uri)?.[0];
  return file.type || (extension && new File(Paths.cache, `any${extension}`).type) || '';
}

function fileToWrite(uri: string) {
  const file = fileAt(uri);
  file.parentDirectory.create({ intermediates: true, idempotent: true });
  return file;
}

const describe = (file: File): LocalFile => ({
  uri: file.uri,
  name: file.name,
  size: file.size ?? 0,
  type: typeOf(file),
});

async function withHandle<Result>(file: File, mode: FileMode, work: (handle: FileHandle) => Promise<Result>) {
  const handle = file.open(mode);
  try {
    return await work(handle);
  } finally {
    handle.close();
  }
}

/** A copy of the photo or video without the place where it was taken; undefined if it doesn't tell. */
async function copyWithoutPosition(uri: string, name: string): Promise<string | undefined> {
  const original = fileAt(uri);
  const size = original.size ?? 0;
  const patches = await withHandle(original, FileMode.ReadOnly, handle =>
    positionPatches(async (start, end) => {
      // The library throws behind the end.
      if (start >= size) return new Uint8Array();
      handle.offset = start;
      return handle.readBytes(end - start);
    }, size),
  );
  if (patches.length === 0) return undefined;
  const copy = fileToWrite(freshAddress(cacheFolder, name));
  await original.copy(copy, { overwrite: true });
  await withHandle(copy, FileMode.ReadWrite, async handle => {
    for (const { at, bytes } of patches) {
      handle.offset = at;
      handle.writeBytes(bytes);
    }
  });
  return copy.uri;
}

/** Copies that were made only to be sent, by the form that they are in. */
const copiesIn = new WeakMap<FormData, string[]>();

async function remove(uri: string) {
  const file = fileAt(uri);
  if (file.exists) return file.delete();
  const folder = folderAt(uri);
  if (folder.exists) folder.delete();
}

export const files: Files = {
  cacheFolder,
  documentFolder,

  exists: async uri => fileAt(uri).exists || folderAt(uri).exists,
  async info(uri) {
    const file = fileAt(uri);
    return file.exists ? describe(file) : undefined;
  },
  async list(uri) {
    const folder = folderAt(uri);
    return folder.exists ? folder.list().map(({ name }) => name) : [];
  },
  makeFolder: async uri => folderAt(uri).create({ intermediates: true, idempotent: true }),

  writeText: async (uri, text) => fileToWrite(uri).write(text),
  writeBase64: async (uri, base64) => fileToWrite(uri).write(base64, { encoding: 'base64' }),
  copy: (from, to) => fileAt(from).copy(fileToWrite(to), { overwrite: true }),
  move: (from, to) => fileAt(from).move(fileToWrite(to), { overwrite: true }),
  remove,

  readText: uri => fileAt(uri).text(),
  readBase64: uri => fileAt(uri).base64(),
  readSlice: (uri, start, end) =>
    withHandle(fileAt(uri), FileMode.ReadOnly, async handle => {
      handle.offset = start;
      return handle.readBytes(end - start);
    }),
  readBlob: async uri => fileAt(uri),
  /** React Native's FormData takes a file by URI and streams it natively. */
  async appendToForm(form, field, { uri, name, type }) {
    const copy = await copyWithoutPosition(uri, name);
    if (copy) copiesIn.set(form, [...(copiesIn.get(form) ?? []), copy]);
    form.append(field, { uri: escapeAddress(copy ?? uri), name, type } as unknown as Blob);
  },
  async forgetForm(form) {
    const copies = copiesIn.get(form) ?? [];
    copiesIn.delete(form);
    await Promise.all(copies.map(copy => remove(copy.slice(0, copy.lastIndexOf('/')))));
  },

  async keep(source, name, type = '') {
    const file = fileToWrite(freshAddress(`${documentFolder}/picked`, name));
    if (typeof source === 'string') await fileAt(source).copy(file, { overwrite: true });
    else file.write(await toBase64(source), { encoding: 'base64' });
    return { ...describe(file), name, type: type || typeOf(file) };
  },

  async download(url, to, { headers, signal, onProgress } = {}) {
    const file = fileToWrite(to);
    try {
      await File.downloadFileAsync(escapeWebAddress(url), file, {
        headers,
        signal,
        idempotent: true,
        onProgress: onProgress && (({ bytesWritten, totalBytes }) => onProgress(bytesWritten, Math.max(totalBytes, 0))),
      });
      return describe(file);
    } catch (error) {
      await remove(to);
      throw error;
    }
  },

  viewableUri: async uri => escapeAddress(uri),

  async clear() {
    await Promise.all([cacheFolder, documentFolder].map(remove));
  },
};
