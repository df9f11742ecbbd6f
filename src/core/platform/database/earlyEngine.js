// Takes the place of the database library's engine loader in its worker. The library would only start to compile the
// WebAssembly at the first request; this starts as soon as the worker does. It doesn't touch the database's files.
import loadEngine from '../../../../node_modules/expo-sqlite/web/wa-sqlite/wa-sqlite';
import wasm from '../../../../node_modules/expo-sqlite/web/wa-sqlite/wa-sqlite.wasm';

const early = loadEngine({ locateFile: () => wasm }).catch(() => undefined);

export default async options => (await early) ?? loadEngine(options);
