import { createHash, randomUUID } from 'node:crypto';
import { createWriteStream, existsSync, mkdirSync, readdirSync, rmSync } from 'node:fs';
import path from 'node:path';
import { Transform, type Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { fileURLToPath } from 'node:url';
import { pictureSize } from './pictureSize';

/** The pictures of the demo people; they are read where they lie. */
const SHIPPED = fileURLToPath(new URL('../seed/pictures', import.meta.url));
/** A photo's size stands behind its EXIF data, which alone can take 64 KB. */
const HEAD = 256 * 1024;

export interface StoredFile {
  /** The name under which the media host has it. */
  name: string;
  size: number;
  digest: string;
  ratio?: number;
}

/** The last part of the name, which is all that a name from outside decides about a place on the disk. */
const endingOf = (name: string): string => /\.([a-z0-9]{1,8})$/i.exec(name)?.[1]?.toLowerCase() ?? 'bin';

const isPlainName = (name: string): boolean => /^[\w-][\w.-]*$/.test(name);

const baseOf = (name: string): string => path.parse(name).name;

export class Media {
  /** A thumbnail's address names its picture without the ending. */
  private readonly byBase = new Map<string, string>();

  constructor(readonly folder: string) {
    mkdirSync(folder, { recursive: true });
    for (const name of [...readdirSync(SHIPPED), ...readdirSync(folder)]) this.byBase.set(baseOf(name), name);
  }

  /** Streams a file to the disk, so that its size costs no memory. A broken transfer leaves nothing behind. */
  async store(source: Readable, originName: string): Promise<StoredFile> {
    const name = `${randomUUID()}.${endingOf(originName)}`;
    const target = path.join(this.folder, name);
    const hash = createHash('sha256');
    let [size, head] = [0, Buffer.alloc(0)];
    const watch = new Transform({
      transform(chunk: Buffer, _, done) {
        size += chunk.length;
        hash.update(chunk);
        if (head.length < HEAD) head = Buffer.concat([head, chunk]);
        done(null, chunk);
      },
    });
    try {
      await pipeline(source, watch, createWriteStream(target, { flags: 'wx' }));
    } catch (error) {
      this.remove(name);
      throw error;
    }
    this.byBase.set(baseOf(name), name);
    const picture = pictureSize(head);
    const ratio = picture && picture.height > 0 ? picture.width / picture.height : undefined;
    return { name, size, digest: hash.digest('hex'), ratio };
  }

  remove(name: string): void {
    if (!isPlainName(name)) return;
    this.byBase.delete(baseOf(name));
    rmSync(path.join(this.folder, name), { force: true });
  }

  /** The folder and file that an address on the media host stands for. */
  find(name: string): { folder: string; file: string } | undefined {
    if (!isPlainName(name)) return undefined;
    return this.exactly(name) ?? this.derived(name);
  }

  /** Thumbnails and watermarked copies are the picture itself, under the addresses that the app forms for them. */
  private derived(name: string) {
    const copy = /^watermark_(.+)\.png$/.exec(name)?.[1];
    if (copy) return this.exactly(copy);
    const base = /^thumbnail_(?:small_)?(.+)\.png$/.exec(name)?.[1];
    const file = base && this.byBase.get(base);
    return file ? this.exactly(isFilm(file) ? 'film.svg' : file) : undefined;
  }

  private exactly(file: string) {
    const folder = [this.folder, SHIPPED].find(place => existsSync(path.join(place, file)));
    return folder ? { folder, file } : undefined;
  }
}

const isFilm = (name: string) => /\.(mp4|mov|webm|m4v|3gp|mkv)$/i.test(name);
