// Runs in the browser's database worker, in the place of the library's own file layer: see resolveBrowserFiles.cjs.
import { AccessHandlePoolVFS as LibraryFiles } from '../../../../node_modules/expo-sqlite/web/wa-sqlite/AccessHandlePoolVFS';
import { FacadeVFS } from '../../../../node_modules/expo-sqlite/web/wa-sqlite/FacadeVFS';

const SQLITE_OK = 0;
const SQLITE_BUSY = 5;
const SQLITE_IOERR = 10;
const SQLITE_NOTFOUND = 12;
const SQLITE_FULL = 13;
const SQLITE_FCNTL_PRAGMA = 14;
const SQLITE_OPEN_MAIN_DB = 0x100;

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

/** An old browser lacks them. */
const closedFile = self.FileSystemFileHandle?.prototype ?? {};
const openFile = self.FileSystemSyncAccessHandle?.prototype ?? {};
const { createSyncAccessHandle } = closedFile;
const { getSize } = openFile;

/** The page knows this problem by its words. */
const refuse = () => {
  throw new Error('The browser gives no files');
};

const RETRY_AFTER = 50;
const MOST_TRIES = 400;
/** The second is what Safari says. */
const IN_USE = /^(NoModificationAllowed|InvalidState)Error$/;

/**
 * A page that unloads releases its lock a moment before its worker releases the files. The library tries to open them
 * only once, and stays broken if one is still in use, so every opening waits for that.
 */
closedFile.createSyncAccessHandle = async function (...options) {
  for (let tries = 1; ; tries += 1) {
    try {
      const file = await createSyncAccessHandle.apply(this, options);
      // Browsers of 2022 answer with a promise, for which the engine can't wait.
      return typeof getSize.call(file) === 'number' ? file : refuse();
    } catch (error) {
      if (!IN_USE.test(error?.name)) throw error;
      if (tries === MOST_TRIES) throw new Error('The files are in use', { cause: error });
      await new Promise(resolve => setTimeout(resolve, RETRY_AFTER));
    }
  }
};

/** The second is what Chromium says when there is no room for the folder. */
const NO_ROOM = /^(QuotaExceeded|InvalidState)Error$/;

/** More bytes than any file of ours has. */
const IMPOSSIBLE = 2 ** 31;
let areLost = false;

/**
 * A private window loses its files when none is used for ten minutes. It doesn't throw then: it returns its negative
 * error code as a huge number, and the engine would take what happens to be in its memory for the file's content. It does
 * the same when it has no room left, but then the file still tells its size.
 */
for (const call of ['read', 'write', 'getSize']) {
  const ask = openFile[call];
  openFile[call] = function (...input) {
    const answer = ask.apply(this, input);
    // On a full disk, a write returns how much it has written.
    const isCutOff = call === 'write' && answer < input[0].byteLength;
    if (answer < IMPOSSIBLE && !isCutOff) return answer;
    if (getSize.call(this) < IMPOSSIBLE) throw new DOMException('The disk is full', 'QuotaExceededError');
    areLost = true;
    throw new Error('The file is lost');
  };
}

/** In the log, a header of this length stands before each page. Only that of a transaction's last page has a size here. */
const PAGE_HEADER = 24;
const SIZE_IN_HEADER = [4, 8];
const MOST_HELD = 2 ** 20;

/**
 * Holds writes that follow on from each other, and does them as one. In a private window each write asks another process,
 * which takes longer than all else that a small transaction does. A transaction is in its file before it is said to be.
 *
 * This needs `cache_spill = false`. The engine would otherwise write pages long before the commit. It would rely on them,
 * though they may only be held, and there may be no room for them.
 */
class HeldWrites {
  bytes = new Uint8Array(MOST_HELD);
  size = 0;

  /** `write` takes the file, the bytes and their place, and returns a result code. */
  constructor(write) {
    this.write = write;
  }

  add(file, bytes, at) {
    const isNext = file === this.file && at === this.at + this.size && this.size + bytes.length <= MOST_HELD;
    const problem = isNext ? SQLITE_OK : this.finish();
    if (problem) return problem;
    if (!isNext) [this.file, this.at] = [file, at];
    this.bytes.set(bytes, this.size);
    this.size += bytes.length;
    const { endsTransaction } = this;
    this.endsTransaction = bytes.length === PAGE_HEADER && bytes.subarray(...SIZE_IN_HEADER).some(Boolean);
    return endsTransaction ? this.finish() : SQLITE_OK;
  }

  finish() {
    const held = this.bytes.subarray(0, this.size);
    this.size = 0;
    return held.length ? this.write(this.file, held, this.at) : SQLITE_OK;
  }
}

export class AccessHandlePoolVFS extends FacadeVFS {
  /** The library asks for this only once, so what can fail and be tried again is left to `jOpen`. */
  static async create(name, module) {
    return new AccessHandlePoolVFS(name, module);
  }

  async openPool() {
    // The engine's library must be waiting for this before it can fail.
    await new Promise(resolve => setTimeout(resolve));
    if (!getSize) refuse();
    // Firefox and Safari refuse the folder in a private window, and Chromium if it was started on a full disk: then the
    // library meets the same error.
    const refusal = await navigator.storage.getDirectory().then(
      () => undefined,
      error => error.name,
    );
    if (refusal && !NO_ROOM.test(refusal)) refuse();
    await this.pool?.close().catch(() => {});
    this.pool = new LibraryFiles(this.name, this._module);
    await this.pool.isReady();
    // A first visit that was cut off has made only some of them, and the library never makes up for that.
    await this.pool.addCapacity(FILES - this.pool.getCapacity());
  }

  /**
   * The first opening of a database, and the first after a loss, opens the files that are there and makes the others. If
   * that fails, the next one tries again.
   */
  jOpen(name, file, flags, outFlags) {
    const needsFiles = flags & SQLITE_OPEN_MAIN_DB && (areLost || !this.isOpen);
    if (!needsFiles) return this.pool.jOpen(name, file, flags, outFlags);
    const opening = this.openPool().then(
      () => {
        this.isOpen = true;
        areLost = false;
      },
      error => {
        // Or the library would wait for this one again.
        this._module.retryOps = [];
        throw NO_ROOM.test(error.name) ? new Error('The disk is full') : error;
      },
    );
    // The engine's library waits for these, and then repeats a call that has failed.
    this._module.retryOps.push(opening);
    return SQLITE_BUSY;
  }

  held = new HeldWrites((...input) => resultOf(() => this.pool.jWrite(...input)));

  jWrite(file, data, at) {
    return this.held.add(file, data.subarray(), at);
  }

  /** What is read from the log to be written into the main file doesn't need what was written there before. */
  jRead(file, ...input) {
    const problem = file === this.held.file && this.held.finish();
    return problem || resultOf(() => this.pool.jRead(file, ...input));
  }

  /** Every pragma comes by here first. The app sends one each minute, which keeps all files alive, or finds them lost. */
  jFileControl(file, operation) {
    if (operation !== SQLITE_FCNTL_PRAGMA) return SQLITE_NOTFOUND;
    return this.jFileSize(file, new DataView(new ArrayBuffer(8))) || SQLITE_NOTFOUND;
  }
}

for (const call of ['jSectorSize', 'jDeviceCharacteristics', 'jAccess']) {
  AccessHandlePoolVFS.prototype[call] = function (...input) {
    return resultOf(() => this.pool[call](...input));
  };
}

/** Before these, all that was written must be in its file. */
for (const call of ['jClose', 'jTruncate', 'jSync', 'jFileSize', 'jDelete']) {
  AccessHandlePoolVFS.prototype[call] = function (...input) {
    return this.held.finish() || resultOf(() => this.pool[call](...input));
  };
}
