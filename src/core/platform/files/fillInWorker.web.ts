interface Job {
  path: readonly string[];
  content: Blob;
}

/** What only a worker gets, and so isn't among a page's types. */
interface OpenFile {
  truncate(size: number): void;
  write(bytes: Uint8Array, options: { at: number }): number;
  close(): void;
}

/** Runs in the worker, and brings all that it needs. */
async function fill({ path, content }: Job) {
  const PIECE = 4_000_000;
  let folder = await navigator.storage.getDirectory();
  for (const name of path.slice(0, -1)) folder = await folder.getDirectoryHandle(name);
  const handle = await folder.getFileHandle(path.at(-1)!);
  const file: OpenFile = await Reflect.get(handle, 'createSyncAccessHandle').call(handle);
  try {
    file.truncate(0);
    for (let at = 0; at < content.size; at += PIECE) {
      file.write(new Uint8Array(await content.slice(at, at + PIECE).arrayBuffer()), { at });
    }
  } catch (error) {
    file.truncate(0);
    throw error;
  } finally {
    file.close();
  }
}

const CODE = `onmessage = ({ data }) =>
  (${fill})(data).then(() => postMessage({}), ({ name, message }) => postMessage({ name, message }))`;

/** Gives an existing file its content, or leaves it empty. For Safari before version 26, where a page itself can't write. */
export async function fillInWorker(path: readonly string[], content: Blob): Promise<void> {
  const address = URL.createObjectURL(new Blob([CODE], { type: 'text/javascript' }));
  const worker = new Worker(address);
  try {
    await new Promise<void>((resolve, reject) => {
      worker.onerror = reject;
      worker.onmessage = ({ data: { name, message } }: MessageEvent<{ name?: string; message?: string }>) =>
        name ? reject(new DOMException(message, name)) : resolve();
      worker.postMessage({ path, content } satisfies Job);
    });
  } finally {
    worker.terminate();
    URL.revokeObjectURL(address);
  }
}
