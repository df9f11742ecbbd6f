import { execFile } from 'node:child_process';
import { existsSync, rmSync } from 'node:fs';
import { mkdir, readFile, rename } from 'node:fs/promises';
import path from 'node:path';
import { promisify } from 'node:util';

export interface Place {
  folder: string;
  file: string;
}

/** The longest side in pixels. */
const SIZES = { normal: 720, small: 200 };
type Size = keyof typeof SIZES;

export const isVideo = (name: string) => /\.(mp4|mov|webm|m4v|3gp|mkv|avi)$/i.test(name);

/** Drawings and animations are their own thumbnails. */
const isPhoto = (name: string) => /\.(jpe?g|png|webp|tiff?|avif)$/i.test(name);

/** Uses ffmpeg if it is installed. The file comes from anybody, so it must not be taken for a list of other files. */
async function firstFrameOf(video: string) {
  const input = ['-protocol_whitelist', 'file', '-format_whitelist', 'mov,matroska,avi', '-i', video];
  const output = ['-frames:v', '1', '-f', 'image2pipe', '-vcodec', 'mjpeg', '-q:v', '2', '-'];
  const limits = { encoding: 'buffer', maxBuffer: 32 * 2 ** 20, timeout: 20_000 } as const;
  return (await promisify(execFile)('ffmpeg', ['-v', 'error', '-nostdin', ...input, ...output], limits)).stdout;
}

/** Small copies of photos and videos. Each is made when it is first asked for, and kept on the disk. */
export class Thumbnails {
  private readonly making = new Map<string, Promise<Place | undefined>>();

  constructor(private readonly folder: string) {}

  /** Undefined if none can be made of that file. */
  async of(source: Place, size: Size): Promise<Place | undefined> {
    if (!isPhoto(source.file) && !isVideo(source.file)) return undefined;
    const target = { folder: this.folder, file: `${size}_${source.file}.webp` };
    if (existsSync(path.join(target.folder, target.file))) return target;
    const made = this.making.get(target.file) ?? this.make(source, target, SIZES[size]).catch(() => undefined);
    this.making.set(target.file, made);
    return made.finally(() => this.making.delete(target.file));
  }

  remove(name: string): void {
    for (const size of Object.keys(SIZES)) rmSync(path.join(this.folder, `${size}_${name}.webp`), { force: true });
  }

  private async make(source: Place, target: Place, side: number): Promise<Place> {
    const [from, to] = [path.join(source.folder, source.file), path.join(target.folder, target.file)];
    // From memory, so that a drawing under a photo's name can't refer to the files beside it.
    const picture = await (isVideo(from) ? firstFrameOf(from) : readFile(from));
    // Most starts never need it.
    const { default: sharp } = await import('sharp');
    await mkdir(this.folder, { recursive: true });
    await sharp(picture)
      .autoOrient()
      .resize(side, side, { fit: 'inside', withoutEnlargement: true })
      .webp()
      .toFile(`${to}.part`);
    await rename(`${to}.part`, to);
    return target;
  }
}
