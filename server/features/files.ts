/*
 * Takes uploaded files in, records who sent them, and serves them again by their stored name. An
 * upload streams each part to the media store first and writes the table rows only once all parts
 * have arrived; the answer's url is just the stored name. The media routes look that name up in
 * the store and don't consult the table. Country flags come from memory, out of an icon library.
 */
import { randomUUID } from 'node:crypto';
import * as drawnFlags from 'country-flag-icons/string/3x2';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { AvatarUploadAnswer, UploadedFile } from '@/core/network/answers/files';
import type { Backend, Call } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import type { Feature } from '../kernel/feature';
import type { FormRoute } from '../kernel/http';
import type { StoredFile } from '../kernel/media';
import type { PlainRules } from '../kernel/plain';
import type { Body } from '../kernel/reading';
import { badRequest } from '../kernel/refusal';

const flags = new Map(Object.entries(drawnFlags));

const LONGEST_NAME = 200;

/** The name that the person sees. It says nothing about where the file lies, and carries no folder of theirs. */
function shownName(name: string): string {
  // Cuts at both kinds of slash, so "C:\docs\a.pdf" becomes "a.pdf". Lone surrogates must go
  // because encodeURIComponent throws on them later. A name of dots alone becomes empty and ends
  // up as "file".
  const plain = (name.split(/[/\\]/).pop() ?? '').replace(/[\p{Cc}\p{Cs}]/gu, '').replace(/^\.+$/, '');
  // Spreading counts whole code points, so no surrogate pair is split. The end is kept, because
  // the extension stands there.
  return [...plain].slice(-LONGEST_NAME).join('') || 'file';
}

/** React Native's forms percent-encode a file's name; a browser's don't. */
function sentName(name: string, request: FastifyRequest): string {
  if (request.headers['x-client-type'] !== 'vemo_chat_android') return name;
  try {
    return decodeURIComponent(name);
  } catch {
    // A name such as "100%.txt" is no valid encoding and makes decoding throw, so it stays as it
    // was sent.
    return name;
  }
}

function record(call: Call, file: StoredFile, originName: string, type: string): UploadedFile {
  const [id, now] = [randomUUID(), Date.now()];
  const { name, size, digest, ratio, duration } = file;
  const row = { name, id, person_id: call.me, origin_name: originName, file_type: type, size, ratio, digest };
  call.db.put('files', { ...row, created_at: now });
  // The table keeps the readable name, the answer an encoded one: "My File.pdf" is sent as
  // "My%20File.pdf", and as "my%20file.pdf" for searching.
  const shown = {
    origin_name: encodeURIComponent(originName),
    search_text: encodeURIComponent(originName.toLowerCase()),
  };
  return { id, url: name, ...shown, file_type: type, size, ratio, duration, created_at: serverTime(now) };
}

/** Files go to the disk as they arrive. When one fails, none of the call's files stays. */
async function upload(call: Call, request: FastifyRequest, fields: string[]): Promise<UploadedFile[]> {
  const stored: { file: StoredFile; name: string; type: string }[] = [];
  try {
    for await (const part of request.parts()) {
      // Fills the caller's own array with every field's name as it arrives, text fields included.
      fields.push(part.fieldname);
      if (part.type !== 'file') continue;
      const name = shownName(sentName(part.filename ?? '', request));
      const file = await call.media.store(part.file, name);
      stored.push({ file, name, type: part.mimetype });
      // Whether the size limit cut the stream shows only after it has been read to its end. The
      // file is already on the list by then, so the cleanup below removes it too.
      if (part.file.truncated) throw badRequest('file_too_large');
    }
    // Rows are written only after the last part, so a part that fails midway leaves none behind.
    return call.write(() => {
      for (const { file } of stored) call.media.keep(file.name);
      return stored.map(({ file, name, type }) => record(call, file, name, type));
    });
  } catch (error) {
    for (const { file } of stored) call.media.remove(file.name);
    throw error;
  }
}

const fileForms: Record<string, FormRoute> = {
  'file/upload': upload,
  'file/upload-avatar': async (call, request, fields): Promise<AvatarUploadAnswer> => ({
    files: await upload(call, request, fields),
  }),
};

/**
 * The media host. Its files come from people, and the app may lie on the same address: so nothing here runs as a page,
 * and nothing is taken for another kind of file than it is.
 */
function serveMedia(http: FastifyInstance, backend: Backend): void {
  // All three paths find the same file by name; the kind decides only whether it must be
  // downloaded.
  for (const kind of ['photo', 'video', 'file']) {
    http.get<{ Params: { name: string } }>(`/${kind}/:name`, async (request, reply) => {
      const found = await backend.media.find(request.params.name);
      if (!found) return reply.code(404).header('cache-control', 'no-store').send();
      // The sandbox keeps scripts in an SVG or HTML file from running when it is opened directly.
      // The cross-origin policy lets an app on another address embed the media.
      reply.headers({
        'content-security-policy': "default-src 'none'; style-src 'unsafe-inline'; img-src data:; sandbox",
        'x-content-type-options': 'nosniff',
        'cross-origin-resource-policy': 'cross-origin',
      });
      if (kind === 'file') reply.header('content-disposition', 'attachment');
      // Browsers may keep the file for a year without asking again, so a stored name must never
      // get new content. The 404 above isn't cached, so a name that appears later can be found.
      return reply.sendFile(found.file, found.folder, { maxAge: '365d', immutable: true });
    });
  }
  http.get<{ Params: { name: string } }>('/template/icon/flag/:name', async (request, reply) => {
    // Takes exactly two letters in either case: "vn.svg" looks up "VN". Anything else gets a 404.
    const code = /^([a-z]{2})\.svg$/i.exec(request.params.name)?.[1];
    const flag = code && flags.get(code.toUpperCase());
    if (!flag) return reply.code(404).send();
    return reply.type('image/svg+xml').header('cache-control', 'public, max-age=86400').send(flag);
  });
}

const tables = `
CREATE TABLE IF NOT EXISTS files (
  name TEXT PRIMARY KEY,
  id TEXT NOT NULL UNIQUE,
  person_id TEXT,
  origin_name TEXT NOT NULL,
  file_type TEXT NOT NULL,
  size INTEGER NOT NULL,
  ratio REAL,
  digest TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
`;

/**
 * Both plain upload answers shrink each record to these three fields; id, size and times are
 * dropped.
 */
const shortRecord = ({ url, origin_name, search_text }: Body) => ({ url, origin_name, search_text });

const plain: PlainRules = {
  calls: {
    'file/upload': { answer: shortRecord },
    'file/upload-avatar': { answer: ({ files }) => ({ files: (files as Body[]).map(shortRecord) }) },
  },
};

export const filesFeature: Feature = { tables, forms: fileForms, plain, serve: serveMedia };
