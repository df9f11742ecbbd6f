import { vi } from 'vitest';

const bytesOf = ({ buffer, byteOffset, byteLength }: ArrayBufferView) => new Uint8Array(buffer, byteOffset, byteLength);

/** A folder of a browser's files, by name. A file is replaced by each change, so `new Folder(old)` is a copy. */
export class Folder extends Map<string, Uint8Array> {
  /** How many bytes it can grow by. */
  room = Infinity;
  /**
   * What a write does for which there isn't enough: it throws at the browser's own limit, returns an impossible number in a
   * private window, and returns how much it has written on a full disk.
   */
  limit: 'browser' | 'private' | 'disk' = 'browser';
  /** Another page has its files open. */
  isInUse = false;
  /** Called after each change, and halfway through each write. */
  onChange = () => {};
}

export const folders = new Map<string, Folder>();

class FileSystemSyncAccessHandle {
  constructor(
    private readonly folder: Folder,
    private readonly name: string,
  ) {}

  getSize() {
    return this.folder.get(this.name)!.length;
  }

  read(target: ArrayBufferView, { at }: { at: number }) {
    const found = this.folder.get(this.name)!.subarray(at, at + target.byteLength);
    bytesOf(target).set(found);
    return found.length;
  }

  write(source: ArrayBufferView, { at }: { at: number }) {
    const bytes = bytesOf(source);
    const fitting = Math.max(0, Math.min(bytes.length, this.getSize() + this.folder.room - at));
    for (const end of [fitting >> 1, fitting]) {
      const changed = this.resized(Math.max(this.getSize(), at + end));
      changed.set(bytes.subarray(0, end), at);
      this.replace(changed);
    }
    if (fitting === bytes.length || (fitting > 0 && this.folder.limit === 'disk')) return fitting;
    if (this.folder.limit === 'private') return 2 ** 32 - 8;
    throw new DOMException('There is no room left', 'QuotaExceededError');
  }

  truncate(size: number) {
    this.replace(this.resized(size));
  }

  flush() {}

  close() {}

  private resized(size: number) {
    const bytes = new Uint8Array(size);
    bytes.set(this.folder.get(this.name)!.subarray(0, size));
    return bytes;
  }

  private replace(bytes: Uint8Array) {
    this.folder.room -= bytes.length - this.getSize();
    this.folder.set(this.name, bytes);
    this.folder.onChange();
  }
}

class FileSystemFileHandle {
  readonly kind = 'file';

  constructor(
    private readonly folder: Folder,
    private readonly name: string,
  ) {}

  async createSyncAccessHandle() {
    // Safari's name for it, which others also have for a full disk.
    if (this.folder.isInUse) throw new DOMException('', 'InvalidStateError');
    return new FileSystemSyncAccessHandle(this.folder, this.name);
  }
}

async function getDirectoryHandle(path: string) {
  const folder = folders.get(path) ?? new Folder();
  folders.set(path, folder);
  return {
    async getFileHandle(name: string) {
      if (!folder.has(name)) folder.set(name, new Uint8Array());
      return new FileSystemFileHandle(folder, name);
    },
    async *[Symbol.asyncIterator]() {
      for (const name of folder.keys()) yield [name, new FileSystemFileHandle(folder, name)] as const;
    },
  };
}

/** Gives modules that are imported afterwards what a browser's worker has. */
export function stubFiles() {
  vi.stubGlobal('self', { FileSystemFileHandle, FileSystemSyncAccessHandle });
  vi.stubGlobal('navigator', { storage: { getDirectory: async () => ({ getDirectoryHandle }) } });
}
