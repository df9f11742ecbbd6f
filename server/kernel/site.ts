import { createHash } from 'node:crypto';
import { existsSync, readFileSync, statSync } from 'node:fs';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import type { FastifyInstance } from 'fastify';
import { PAGE_POLICY } from './http';

const types: Record<string, string> = {
  html: 'text/html; charset=utf-8',
  js: 'text/javascript; charset=utf-8',
  mjs: 'text/javascript; charset=utf-8',
  css: 'text/css; charset=utf-8',
  json: 'application/json; charset=utf-8',
  svg: 'image/svg+xml',
  wasm: 'application/wasm',
  ico: 'image/x-icon',
  png: 'image/png',
  jpg: 'image/jpeg',
  webp: 'image/webp',
  woff: 'font/woff',
  woff2: 'font/woff2',
  ttf: 'font/ttf',
  wav: 'audio/wav',
  mp3: 'audio/mpeg',
};
const worthCompressing = new Set(['html', 'js', 'css', 'json', 'svg', 'wasm', 'ttf', 'wav']);

const compress = {
  br: (data: Buffer) => promisify(brotliCompress)(data, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: (data: Buffer) => promisify(gzip)(data),
};
type Coding = keyof typeof compress;

interface Page {
  data: Buffer;
  changed: number;
  tag: string;
  coded: Map<Coding, Promise<Buffer>>;
}

/** By file. All back-ends of one process share them: tests start hundreds, and compressing the app takes a second. */
const pages = new Map<string, Page>();

/** Names of built files carry a hash of their content, so they never change; everything else is asked for again. */
const isForEver = (address: string) => /[.-][0-9a-f]{16,}\.\w+$/.test(address);

/** A page that stands in for the app at an address. */
export interface SitePage {
  status: number;
  html: string;
}

/**
 * The built browser app. An address that is neither a file nor found by `findPage` is the app's own, and the app finds
 * its way.
 */
export function serveSite(
  http: FastifyInstance,
  siteDir: string,
  findPage: (address: string) => SitePage | undefined,
): void {
  const folder = path.resolve(siteDir);
  const fileFor = (address: string): string | undefined => {
    const file = path.join(folder, address);
    const isInside = file.startsWith(folder + path.sep) && !address.includes('\0');
    return isInside && existsSync(file) && statSync(file).isFile() ? file : undefined;
  };

  const load = (file: string): Page => {
    const changed = statSync(file).mtimeMs;
    const known = pages.get(file);
    if (known?.changed === changed) return known;
    const data = readFileSync(file);
    const page = {
      data,
      changed,
      tag: `"${createHash('sha256').update(data).digest('base64url').slice(0, 22)}"`,
      coded: new Map(),
    };
    pages.set(file, page);
    return page;
  };

  http.get('/*', async (request, reply) => {
    const address = decoded(request.url.split('?')[0] ?? '/');
    const wantsPage = (request.headers.accept ?? '').includes('text/html') || address === '/';
    const named = fileFor(address);
    const instead = !named && wantsPage ? findPage(request.url) : undefined;
    if (instead) {
      reply.code(instead.status).headers({ 'content-security-policy': PAGE_POLICY, 'cache-control': 'no-cache' });
      return reply.type('text/html').send(instead.html);
    }
    const file = named ?? (wantsPage ? fileFor('index.html') : undefined);
    if (!file)
      return reply
        .code(404)
        .type('text/plain')
        .send(wantsPage ? 'The app isn’t built yet.' : 'Not found');
    const ending = path.extname(file).slice(1);
    const page = load(file);
    reply.headers({
      'content-type': types[ending] ?? 'application/octet-stream',
      'cache-control': isForEver(address) ? 'public, max-age=31536000, immutable' : 'no-cache',
      'x-content-type-options': 'nosniff',
      etag: page.tag,
      vary: 'accept-encoding',
    });
    if (request.headers['if-none-match'] === page.tag) return reply.code(304).send();
    const accepted = request.headers['accept-encoding'] ?? '';
    const coding = (['br', 'gzip'] as const).find(name => accepted.includes(name));
    if (!coding || !worthCompressing.has(ending)) return reply.send(page.data);
    let ready = page.coded.get(coding);
    if (!ready) page.coded.set(coding, (ready = compress[coding](page.data)));
    return reply.header('content-encoding', coding).send(await ready);
  });
}

function decoded(address: string): string {
  try {
    return decodeURIComponent(address);
  } catch {
    return '/';
  }
}
