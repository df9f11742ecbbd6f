import { execFile } from 'node:child_process';
import { setTimeout as sleep } from 'node:timers/promises';
import { promisify } from 'node:util';

const run = promisify(execFile);

/**
 * Makes this computer's `port` answer on 127.0.0.1 of every connected phone and emulator, until `signal` aborts. It keeps
 * looking, because Expo may start the emulator only later, and a phone forgets the port when its cable is pulled.
 */
export async function keepPortReversed(adb: string, port: number, signal: AbortSignal, lookEvery = 1000) {
  const address = `tcp:${port}`;
  let lastProblem = '';

  function tell(error: Error) {
    if (error.message !== lastProblem) console.warn(`The phone may not reach the back-end. ${error.message}`);
    lastProblem = error.message;
  }

  async function reverseOn(serial: string) {
    const { stdout } = await run(adb, ['-s', serial, 'reverse', '--list']);
    if (!stdout.split(/\s+/).includes(address)) await run(adb, ['-s', serial, 'reverse', address, address]);
  }

  async function reverseOnAll() {
    const { stdout } = await run(adb, ['devices']);
    // One that is "offline" or "unauthorized" takes no commands yet.
    for (const [serial] of stdout.matchAll(/^.+(?=\tdevice\r?$)/gm)) await reverseOn(serial).catch(tell);
  }

  while (!signal.aborted) {
    await reverseOnAll().catch(tell);
    await sleep(lookEvery, undefined, { ref: false });
  }
}
