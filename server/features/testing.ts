/*
 * Adds addresses under /test/ through which programs on the same computer steer and inspect the
 * backend: they set switches, read codes, make people, speak for them and cut connections.
 * `actions` maps a method and path to a function, and serveTestAddresses makes a route of each
 * entry. A request must pass checkLocal before its input is read and its action runs inside
 * backend.write. Whatever throws on the way is answered as a refusal.
 */
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { PushData } from '@/core/network/answers/notifications';
import { createPassword, phoneDigits, sha256 } from '../kernel/accounts';
import type { Backend, Call } from '../kernel/calls';
import type { Feature } from '../kernel/feature';
import { callFrom, envelope, refusalEnvelope } from '../kernel/http';
import { asBody, optionalText, recordOr, text, type Body } from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { expireSessions } from '../kernel/sessions';
import { switchNames } from '../kernel/switches';
import { demoPassword } from '../seed/demo';
import { becomeFriendsAtOnce } from './friends';
import { messageRoutes } from './messages';
import { addPerson, newSalt } from './newPerson';
import { findPerson, personalGroupId, type Person } from './people';
import { purchaseStore } from './purchaseStore';

/**
 * The last form is an IPv4 address written as IPv6, as a server listening on both may report it.
 */
const LOOPBACK = /^(::1|127\.|::ffff:127\.)/;
/**
 * Anchored at both ends, with an optional port: "localhost:3000" fits and "localhost2" doesn't.
 */
const LOCAL_HOST = /^(localhost|127\.\d+\.\d+\.\d+|\[::1\])(:\d+)?$/;

/** A proxy or a tunnel on this computer makes everybody's calls come from here. */
const PASSED_ON = ['forwarded', 'x-forwarded-for', 'x-forwarded-host', 'x-real-ip', 'via'];

/** Only for programs and pages on this very computer: a web page from elsewhere must not read codes through a browser. */
function checkLocal(request: FastifyRequest): void {
  // The mere presence of one of these headers is enough, whatever it says, since the caller's
  // address is then that of the proxy.
  if (PASSED_ON.some(name => name in request.headers)) throw forbidden();
  const origin = request.headers.origin;
  const isLocalPage = !origin || LOCAL_HOST.test(origin.replace(/^https?:\/\//, ''));
  // The address alone isn't enough: a foreign name can resolve to this computer, and a page under
  // it would call from loopback. Its Host header still carries the foreign name and is refused.
  if (!LOOPBACK.test(request.ip) || !LOCAL_HOST.test(request.headers.host ?? '') || !isLocalPage) throw forbidden();
}

/** People are named by their id or their number. */
function personNamed(backend: Backend, named: unknown): Person {
  const name = text(named);
  const person =
    findPerson(backend.db, name) ?? backend.db.one<Person>('SELECT * FROM people WHERE phone = ?', phoneDigits(name));
  if (!person) throw notFound('person_unknown');
  return person;
}

/**
 * Undefined means that nobody was named, while a name that fits nobody throws. When both are
 * given, uid wins over phone.
 */
const namedIn = (backend: Backend, body: Body): string | undefined =>
  (body.uid ?? body.phone) === undefined ? undefined : personNamed(backend, body.uid ?? body.phone).id;

function setSwitch(body: Body, call: Call) {
  // The search gives back the known name itself, which also narrows its type; other names are
  // refused.
  const name = switchNames.find(known => known === body.name);
  if (!name) throw badRequest();
  const uid = namedIn(call, body);
  const times = typeof body.times === 'number' ? body.times : undefined;
  call.switches.set({ name, value: body.value, path: optionalText(body.path), uid, times });
  // Turning this switch on also expires the sessions that exist already; turning it off doesn't
  // bring them back.
  if (name === 'expired_sign_in' && body.value) expireSessions(call.db, uid);
  return { name, value: body.value ?? null };
}

/** Somebody says something, in a chat or to somebody. */
function sendMessage(body: Body, call: Call) {
  const from = personNamed(call, body.uid ?? body.phone ?? body.from);
  // A group_id wins, and `to` is looked up just when there is none. In the same way `text` is read
  // just when no `content` is given.
  const groupId = optionalText(body.group_id) || personalGroupId(from.id, personNamed(call, body.to).id);
  const content = body.content ?? { message: text(body.text, 10_000) };
  const message = { group_id: groupId, type: optionalText(body.type) || 'TEXT', content, id: body.id };
  // The ordinary route sends the message, with `me` replaced by the sender, so it acts for that
  // person and not for the caller.
  return messageRoutes['message/send']?.handle(message, { ...call, me: from.id });
}

function createPerson(body: Body, call: Call) {
  const password = optionalText(body.password) || demoPassword;
  // The same salt must go into the hash and into the person's row, or the password could never be
  // matched again.
  const salt = newSalt();
  const uid = addPerson(call.db, {
    name: optionalText(body.name) ?? 'Somebody',
    phone: phoneDigits(text(body.phone)),
    country: optionalText(body.country) || 'en',
    target_language: optionalText(body.target_language) || 'en',
    salt,
    password: sha256(createPassword(password, salt)),
  });
  // All friends are looked up before the first friendship is made, so an unknown name throws
  // before any exists.
  const friends = Array.isArray(body.friends) ? body.friends.map(friend => personNamed(call, friend).id) : [];
  for (const friend of friends) becomeFriendsAtOnce(call, uid, friend);
  // The password goes back in the clear so that the test can sign in with it, also when it was the
  // default.
  return { uid, phone: phoneDigits(text(body.phone)), password };
}

const actions: Record<string, (body: Body, call: Call) => unknown> = {
  'POST switch': setSwitch,
  'POST reset': (_, call) => {
    call.switches.reset();
    call.log.reset();
    return { is_reset: true };
  },
  'GET codes': (body, call) => ({ codes: call.codes.sentTo(text(body.phone ?? body.target)) }),
  'POST push': (body, call) => {
    const data = recordOr(body.data) as PushData;
    const message = { title: optionalText(body.title) ?? '', body: optionalText(body.body, 4000) ?? '', data };
    call.live.push(personNamed(call, body.uid ?? body.phone).id, message);
    return { is_sent: true };
  },
  'POST phone-sign-in/start': (body, call) => ({ id: call.codes.send(text(body.phone)) }),
  'POST phone-sign-in/confirm': (body, call) => ({
    phone: phoneDigits(text(body.phone)),
    token: call.codes.verify(text(body.phone), text(body.code)),
  }),
  'POST message': sendMessage,
  'POST person': createPerson,
  'POST cut': (body, call) => {
    call.live.cut(namedIn(call, body));
    return { is_cut: true };
  },
  ...Object.fromEntries(Object.entries(purchaseStore).map(([name, act]) => [`POST store/${name}`, act])),
  'GET log': (_, call) => ({ calls: call.log.list() }),
};

function serveTestAddresses(http: FastifyInstance, backend: Backend): void {
  for (const [name, act] of Object.entries(actions)) {
    // "POST phone-sign-in/start" becomes the method POST and the address
    // /test/phone-sign-in/start, so a key needs exactly one space.
    const [method = 'GET', path] = name.split(' ');
    const handler = (request: FastifyRequest, reply: FastifyReply) => {
      // Made outside the `try` because the refusal below needs the call too.
      const call = callFrom(backend, request, `test/${path}`);
      try {
        checkLocal(request);
        // A GET carries its input in the query, where values arrive as text; the other methods use
        // the body.
        const body = asBody(method === 'GET' ? request.query : request.body);
        return reply.send(envelope(backend.write(() => act(body, call))));
      } catch (error) {
        return reply.send(refusalEnvelope(error, call));
      }
    };
    http.route({ method, url: `/test/${path}`, handler });
  }
}

export const testingFeature: Feature = { serve: serveTestAddresses };
