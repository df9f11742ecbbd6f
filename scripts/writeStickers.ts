// Bundles assets/images/stickers into the app, which reads them as text. Run it after changing one:
//   npx tsx scripts/writeStickers.ts
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
const source = join(root, 'assets/images/stickers');

/** "1-10" comes after "1-9". */
const inOrder = (a: string, b: string) => a.localeCompare(b, 'en', { numeric: true });

export const bundleStickers = () =>
  Object.fromEntries(
    readdirSync(source).flatMap(folder =>
      readdirSync(join(source, folder))
        .sort(inOrder)
        .map(file => [
          `${folder}/${file.replace('.svg', '')}`,
          readFileSync(join(source, folder, file), 'utf8').replace(/\n\s*/g, ''),
        ]),
    ),
  );

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  writeFileSync(
    join(root, 'src/features/sketch/constants/stickerDrawings.json'),
    `${JSON.stringify(bundleStickers(), null, 2)}\n`,
  );
}
