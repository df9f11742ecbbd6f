import { createHash, randomUUID } from 'node:crypto';
import { createWriteStream, existsSync, mkdirSync, readdirSync, renameSync, rmSync } from 'node:fs';
import path from 'node:path';
import { Transform, type Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { fileURLToPath } from 'node:url';
import { pictureSize } from './pictureSize';
import { isVideo, Thumbnails, type Place } from './thumbnails';
import { videoLength } from './videoLength';

/** The pictures of the demo people; they are read where they lie. */
const SHIPPED = fileURLToPath(new URL('../seed/pictures', import.meta.url));
/** A photo's size stands behind its EXIF data, which alone can take 64 KB. */
const HEAD = 256 * 1024;

export interface StoredFile {
  /** The name under which the media host has it. */
  name: string;
  size: number;
  digest: string;
  /** A picture's width in hundredths of its height. */
  ratio?: number;
  /** A video's length in milliseconds. */
  duration?: number;
}

/** The last part of the name, which is all that a name from outside decides about a place on the disk. */
const endingOf = (name: string): string => /\.([a-z0-9]{1,8})$/i.exec(name)?.[1]?.toLowerCase() ?? 'bin';

/** A file has this before its name until the back-end knows whose it is. No address leads to it. */
const ARRIVING = '.arriving-';

const isPlainName = (name: string): boolean => /^[\w-][\w.-]*$/.test(name);

const baseOf = (name: string): string => path.parse(name).name;

export class Media {
  /** A thumbnail's address names its picture without the ending. */
  private readonly byBase = new Map<string, string>();
  private readonly thumbnails: Thumbnails;

  constructor(readonly folder: string) {
    // No address leads into a folder whose name begins with a dot.
    this.thumbnails = new Thumbnails(path.join(folder, '.thumbnails'));
    mkdirSync(folder, { recursive: true });
    // Left by a back-end that ended in the middle of an upload.
    for (const name of readdirSync(folder)) if (name.startsWith(ARRIVING)) rmSync(path.join(folder, name));
    for (const name of [...readdirSync(SHIPPED), ...readdirSync(folder)]) this.byBase.set(baseOf(name), name);
  }

  /**
   * Streams a file to the disk, so that its size costs no memory. A broken transfer leaves nothing behind. Nobody can
   * see the file before `keep`.
   */
  async store(source: Readable, originName: string): Promise<StoredFile> {
    const name = `${randomUUID()}.${endingOf(originName)}`;
    const target = path.join(this.folder, ARRIVING + name);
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
      // Flushed, so that a power cut can't empty a picture whose message is safe.
      await pipeline(source, watch, createWriteStream(target, { flags: 'wx', flush: true }));
    } catch (error) {
      this.remove(name);
      throw error;
    }
    const picture = pictureSize(head);
    const ratio = picture && picture.height > 0 ? Math.round((100 * picture.width) / picture.height) : undefined;
    const duration = isVideo(name) ? await videoLength(target) : undefined;
    return { name, size, digest: hash.digest('hex'), ratio, duration };
  }

  keep(name: string): void {
    renameSync(path.join(this.folder, ARRIVING + name), path.join(this.folder, name));
    this.byBase.set(baseOf(name), name);
  }

  remove(name: string): void {
    if (!isPlainName(name)) return;
    this.byBase.delete(baseOf(name));
    this.thumbnails.remove(name);
    for (const file of [name, ARRIVING + name]) rmSync(path.join(this.folder, file), { force: true });
  }

  /** The folder and file that an address on the media host stands for. */
  async find(name: string): Promise<Place | undefined> {
    if (!isPlainName(name)) return undefined;
    // A watermarked copy is the picture itself.
    return this.exactly(name) ?? this.exactly(/^watermark_(.+)\.png$/.exec(name)?.[1]) ?? this.thumbnail(name);
  }

  private async thumbnail(name: string) {
    const [, small, base = ''] = /^thumbnail_(small_)?(.+)\.png$/.exec(name) ?? [];
    const source = this.exactly(this.byBase.get(base));
    if (!source) return undefined;
    const made = await this.thumbnails.of(source, small ? 'small' : 'normal');
    if (made) return made;
    return isVideo(source.file) ? (this.exactly(`${base}-still.jpg`) ?? this.exactly('film.svg')) : source;
  }

  private exactly(file: string | undefined): Place | undefined {
    if (!file) return undefined;
    const folder = [this.folder, SHIPPED].find(place => existsSync(path.join(place, file)));
    return folder ? { folder, file } : undefined;
  }
}
