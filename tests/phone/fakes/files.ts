/** expo-file-system over a temporary folder, and what other apps share. */
import {
  closeSync,
  constants,
  copyFileSync,
  fstatSync,
  mkdirSync,
  openSync,
  readdirSync,
  readSync,
  rmSync,
  statSync,
  writeFileSync,
  writeSync,
} from 'node:fs';
import { extname } from 'node:path';
import { APP_FOLDER } from '../android';
import type { Fake } from '../border';
import { SharedObject } from '../expoClasses';

class FileHandle {
  offset = 0;

  constructor(private readonly file: number) {}

  readBytes(length: number) {
    const available = fstatSync(this.file).size - this.offset;
    const bytes = new Uint8Array(Math.min(length, available));
    this.offset += readSync(this.file, bytes, 0, bytes.length, this.offset);
    return bytes;
  }
  writeBytes(bytes: Uint8Array) {
    this.offset += writeSync(this.file, bytes, 0, bytes.length, this.offset);
  }
  close() {
    closeSync(this.file);
  }
}

const TYPES: Record<string, string> = {
  '.jpg': 'image/jpeg',
  '.mp4': 'video/mp4',
  '.pdf': 'application/pdf',
  '.png': 'image/png',
};

export const files: Fake = ({ android }) => {
  const statsOf = (uri: string) => statSync(android.pathOf(uri), { throwIfNoEntry: false });

  class FileSystemFile extends SharedObject {
    constructor(readonly uri: string) {
      super();
    }
    validatePath() {}
    get exists() {
      return statsOf(this.uri)?.isFile() ?? false;
    }
    get size() {
      return statsOf(this.uri)?.size ?? null;
    }
    get type() {
      return TYPES[extname(this.uri)] ?? null;
    }
    async copy(to: FileSystemFile, { overwrite = false } = {}) {
      copyFileSync(android.pathOf(this.uri), android.pathOf(to.uri), overwrite ? 0 : constants.COPYFILE_EXCL);
    }
    write(content: string, { encoding = 'utf8' }: { encoding?: 'utf8' | 'base64' } = {}) {
      writeFileSync(android.pathOf(this.uri), content, encoding);
    }
    delete() {
      rmSync(android.pathOf(this.uri));
    }
    open(mode: 'r' | 'rw') {
      return new FileHandle(openSync(android.pathOf(this.uri), mode === 'r' ? 'r' : 'r+'));
    }
  }

  class FileSystemDirectory extends SharedObject {
    constructor(readonly uri: string) {
      super();
    }
    validatePath() {}
    get exists() {
      return statsOf(this.uri)?.isDirectory() ?? false;
    }
    create({ intermediates = false, idempotent = false } = {}) {
      if (!statsOf(this.uri)) mkdirSync(android.pathOf(this.uri), { recursive: intermediates });
      else if (!idempotent) throw new Error('Unable to create file or directory: it already exists');
    }
    listAsRecords() {
      return readdirSync(android.pathOf(this.uri), { withFileTypes: true }).map(entry => ({
        uri: `${this.uri.replace(/\/$/, '')}/${encodeURIComponent(entry.name)}`,
        isDirectory: entry.isDirectory(),
      }));
    }
    delete() {
      rmSync(android.pathOf(this.uri), { recursive: true });
    }
  }

  return {
    expo: {
      FileSystem: {
        cacheDirectory: `${APP_FOLDER}/cache/`,
        documentDirectory: `${APP_FOLDER}/files/`,
        FileSystemFile,
        FileSystemDirectory,
      },
      ExpoSharing: {
        getSharedPayloads: () => android.shared,
        clearSharedPayloads: () => void (android.shared = []),
      },
    },
  };
};
