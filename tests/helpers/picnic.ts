import { afterAll, beforeAll, beforeEach, vi } from 'vitest';
import { startClient, type Client } from './client';
import { isPlainWanted, startTestServer, type TestServer } from './server';

interface Picnic {
  server: TestServer<'Ann' | 'Bo', 'Picnic'>;
  ann: Client;
  /** Ann's chat with Bo. Each test finds it empty on her device. */
  group: string;
}

/** Prints nothing but errors until the test ends. */
export function beQuiet() {
  for (const name of ['debug', 'log', 'warn'] as const) vi.spyOn(console, name).mockImplementation(() => {});
}

/**
 * Keeps the answer to the next such call from the app until `release` is called, however fast or slow the machine is.
 * `isAnswered` ends when the server has done its part.
 */
export function holdAnswer<Name extends string>(
  service: Record<Name, (...args: never[]) => Promise<unknown>>,
  name: Name,
) {
  const call = service[name];
  const steps = { release: () => {}, answered: () => {} };
  const isReleased = new Promise<void>(resolve => (steps.release = resolve));
  const isAnswered = new Promise<void>(resolve => (steps.answered = resolve));
  service[name] = async (...args) => {
    service[name] = call;
    try {
      return await call.apply(service, args);
    } finally {
      steps.answered();
      await isReleased;
    }
  };
  return { isAnswered, release: steps.release };
}

/** The smallest world in which something can be said: filled before the first test of a file, gone after its last. */
export function setUpPicnic({ plain = isPlainWanted } = {}): Picnic {
  const picnic = {} as Picnic;
  beforeAll(async () => {
    const server = await startTestServer({ people: ['Ann', 'Bo'], groups: { Picnic: ['Ann', 'Bo'] }, plain });
    Object.assign(picnic, { server, group: server.groups.Picnic, ann: await startClient(server, server.people.Ann) });
  });
  beforeEach(async () => {
    const { server, ann, group } = picnic;
    beQuiet();
    server.backend.switches.reset();
    server.backend.log.reset();
    if (!ann.app.globalVariable.isInternetReachable) await ann.goOnline();
    await ann.rest();
    for (const { id } of await ann.app.databaseChatStore.getMessage(group).fetch()) {
      await ann.app.databaseChatStore.deleteMessage(id);
    }
  });
  afterAll(async () => {
    await picnic.ann.stop();
    await picnic.server.close();
  });
  return picnic;
}
