// Runs in the browser's database worker, in the place of the library's own file layer: see resolveBrowserFiles.cjs.
import { AccessHandlePoolVFS as LibraryFiles } from '../../../../node_modules/expo-sqlite/web/wa-sqlite/AccessHandlePoolVFS';

const SQLITE_IOERR = 10;
const SQLITE_FULL = 13;

/** As many as the library makes at the first visit. */
const FILES = 6;

/**
 * A browser throws when it has no room left. Thrown through the engine, that skips all its cleaning up: stored batches are
 * then told as failed, and the connection goes on with damaged pages. The engine expects a result code.
 */
function resultOf(work) {
  try {
    return work();
  } catch (error) {
    return error?.name === 'QuotaExceededError' ? SQLITE_FULL : SQLITE_IOERR;
  }
}

const RETRY_AFTER = 50;
const MOST_TRIES = 400;

/**
 * A page that unloads releases its lock a moment before its worker releases the files. The library tries to open them
 * only once, and stays broken if one is still in use, so every opening waits for that.
 */
const { createSyncAccessHandle } = FileSystemFileHandle.prototype;
FileSystemFileHandle.prototype.createSyncAccessHandle = async function (...options) {
  for (let tries = 1; ; tries += 1) {
    try {
      return await createSyncAccessHandle.apply(this, options);
    } catch (error) {
      if (error?.name !== 'NoModificationAllowedError' || tries === MOST_TRIES) throw error;
      await new Promise(resolve => setTimeout(resolve, RETRY_AFTER));
    }
  }
};

export class AccessHandlePoolVFS extends LibraryFiles {
  static async create(name, module) {
    const files = new AccessHandlePoolVFS(name, module);
    await files.isReady();
    // A first visit that was cut off has made only some of them, and the library never makes up for that.
    await files.addCapacity(FILES - files.getCapacity());
    return files;
  }

  jRead(file, data, offset) {
    return resultOf(() => super.jRead(file, data, offset));
  }

  jWrite(file, data, offset) {
    return resultOf(() => super.jWrite(file, data, offset));
  }

  jTruncate(file, size) {
    return resultOf(() => super.jTruncate(file, size));
  }

  jSync(file, flags) {
    return resultOf(() => super.jSync(file, flags));
  }
}
