// Draws those who order at a shop's till or tablet, and have no picture of their own, into assets/images/customers.
// Run it after changing one:
//   npx tsx scripts/drawCustomers.ts
import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';

const target = fileURLToPath(new URL('../assets/images/customers', import.meta.url));

/** Sharp at the size of a profile's picture on a dense screen. */
const SIZE = 288;

/** The same person as in the app's placeholder, behind what they order at. Avatars are cut to a circle. */
const behind = (thing: string, paper: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48">
    <rect width="48" height="48" fill="${paper}"/>
    <circle cx="24" cy="14" r="7.5" fill="#FFF"/><path d="M8 44c0-14 6-20 16-20s16 6 16 20v4H8z" fill="#FFF"/>${thing}</svg>`;

const till = `<path d="M16 27h16v8H16z" fill="#5B2FC4"/><path d="M18.5 29.5h11v3h-11z" fill="#DDD0FB"/>
  <path d="M13 35h22l3 13H10z" fill="#8653F5"/>
  <path d="M17 39h14M17 43.5h14" stroke="#FFF" stroke-width="2.2" stroke-dasharray="3 2.5"/>`;
const tablet = `<rect x="12" y="27" width="24" height="17" rx="2.5" fill="#0F5F5B"/><rect x="14.5" y="29.5" width="19" height="12" rx="1" fill="#E2F4F3"/>
  <path d="M17 33h8M17 37.5h8" stroke="#1C8580" stroke-width="2" stroke-linecap="round"/><circle cx="29.5" cy="35.2" r="2.5" fill="#1C8580"/>`;

const customers = { pos: behind(till, '#C3AEF6'), tablet: behind(tablet, '#8CCDCA') };

await mkdir(target, { recursive: true });
for (const [name, drawing] of Object.entries(customers)) {
  const picture = sharp(Buffer.from(drawing), { density: (72 * SIZE) / 48 }).resize(SIZE);
  await picture.png({ palette: true, colours: 32, effort: 10 }).toFile(join(target, `${name}.png`));
}
