// Prints to a printer of our own on the loopback address, and reads back what has arrived.
import { createServer, Socket, type Server } from 'node:net';
import { encode } from 'jpeg-js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { printers } from '@/core/platform/printers';
import { toastRef } from '@/core/utils/feedback';
import * as timing from '@/core/utils/timing';
import { PosPrinter } from './posPrinter';
import { printMultiplePOS } from './printing';

const HEIGHT = 300;

/** A ticket with a pattern that no two lines share. */
function ticket(width: number) {
  const data = new Uint8Array(width * HEIGHT * 4).fill(255);
  // Squares of 32 dots, each row of squares shifted against the one above. At y = 0, x = 0 gives 0
  // and is black, x = 64 gives 2 and is white; at y = 32, x = 64 gives 5 % 5 = 0 and is black.
  const isBlack = (x: number, y: number) => ((x >> 5) + (y >> 5) * 3) % 5 < 2;
  for (let i = 0; i < width * HEIGHT; i += 1) {
    // Clears red, green and blue and leaves the fourth byte, alpha, at 255.
    if (isBlack(i % width, Math.floor(i / width))) data.fill(0, i * 4, i * 4 + 3);
  }
  const image = Buffer.from(encode({ data, width, height: HEIGHT }, 100).data).toString('base64');
  return { image, isBlack };
}

/** The lines of dots in what a printer was sent. */
function printedLines(bytes: Buffer): boolean[][] {
  const lines: boolean[][] = [];
  let at = 0;
  while (at < bytes.length) {
    // ESC @ resets the printer and has no data.
    if (bytes[at] === 0x1b && bytes[at + 1] === 0x40) at += 2;
    else if (bytes[at] === 0x1d && bytes.toString('latin1', at + 1, at + 3) === 'v0') {
      const [rowBytes, count] = [bytes.readUInt16LE(at + 4), bytes.readUInt16LE(at + 6)];
      at += 8;
      for (let y = 0; y < count; y += 1, at += rowBytes) {
        const row = bytes.subarray(at, at + rowBytes);
        // The highest bit of a byte is its leftmost dot, and a set bit is black.
        lines.push([...row].flatMap(byte => Array.from({ length: 8 }, (_, bit) => (byte & (0x80 >> bit)) > 0)));
      }
    } else throw new Error(`An unknown command at ${at}`);
  }
  return lines;
}

let printer: Server;
let received: Buffer[];
let address: string;
const said: unknown[] = [];

/**
 * Tried again until the count is exact, as the bytes arrive in parts. A parse that throws on a
 * header cut in two is repeated as well.
 */
const printed = (lines: number) =>
  vi.waitFor(() => expect(printedLines(Buffer.concat(received))).toHaveLength(lines), { timeout: 20_000 });

beforeEach(async () => {
  received = [];
  said.length = 0;
  // Collects the titles of the toasts, by which the tests count the errors that were told.
  toastRef.current = { show: ({ title }) => void said.push(title), hide() {} };
  // Takes the time out of the pauses between tries and between printers.
  vi.spyOn(timing, 'wait').mockResolvedValue();
  printer = createServer(socket => socket.on('data', part => received.push(part)));
  // Port 0 lets the system choose a free one, so the address is known only after this.
  await new Promise<void>(resolve => printer.listen(0, '127.0.0.1', resolve));
  address = `127.0.0.1:${(printer.address() as { port: number }).port}`;
});
afterEach(async () => {
  vi.restoreAllMocks();
  vi.useRealTimers();
  // Has to come before the server is closed, which waits for its open connections to end. It also
  // empties the connections that `PosPrinter` keeps from one test to the next.
  PosPrinter.closeAllConnect();
  await new Promise(resolve => printer.close(resolve));
});

test.each([
  [58, 384],
  [80, 576],
])('on paper of %i mm, the whole ticket arrives once for each copy', async (paper_size, width) => {
  const { image, isBlack } = ticket(width);
  const job = {
    printers: [{ ip_address: address, paper_size, connection_method: 'LAN' }],
    images: { [paper_size]: [{ image }] },
  };
  await printMultiplePOS(job, 2);
  await printed(HEIGHT * 2);
  const expected = Array.from({ length: HEIGHT }, (_, y) => Array.from({ length: width }, (_dot, x) => isBlack(x, y)));
  const lines = printedLines(Buffer.concat(received));
  for (const copy of [lines.slice(0, HEIGHT), lines.slice(HEIGHT)]) {
    // Of the 384 × 300 = 115,200 dots of the narrow ticket, at most 115 may differ.
    const wrong = copy.flatMap((line, y) => line.filter((dot, x) => dot !== expected[y]![x]));
    // The JPEG is not exact at the edges.
    expect(wrong.length / (width * HEIGHT)).toBeLessThan(0.001);
  }
  expect(said).toEqual([]);
});

test('a printer that can’t be reached is told of, and the next one still prints', async () => {
  const { image } = ticket(384);
  const unreachable = { ip_address: '127.0.0.1:1', paper_size: 58, connection_method: 'LAN' };
  // There are pictures for 58 mm only, so this one is turned down before any connection is tried.
  const withoutPictures = { ip_address: address, paper_size: 80, connection_method: 'LAN' };
  const good = { ip_address: address, paper_size: 58, connection_method: 'LAN' };
  await printMultiplePOS({ printers: [unreachable, withoutPictures, good], images: { 58: [{ image }] } });
  await printed(HEIGHT);
  expect(said).toHaveLength(2);
});

test('two jobs at once print whole, one after the other, on a printer that takes one connection', async () => {
  const { image } = ticket(384);
  const connections: Socket[] = [];
  printer.on('connection', socket => {
    // `push` returns the new length, so every connection after the first is cut at once.
    if (connections.push(socket) > 1) socket.destroy();
  });
  const job = {
    printers: [{ ip_address: address, paper_size: 58, connection_method: 'LAN' }],
    images: { 58: [{ image }] },
  };
  // Started together, both jobs share one attempt to connect. The third job finds the connection
  // still open. That makes 2 + 1 + 1 = 4 tickets.
  await Promise.all([printMultiplePOS(job, 2), printMultiplePOS(job)]);
  await printMultiplePOS(job);
  await printed(HEIGHT * 4);
  expect([connections.length, said]).toEqual([1, []]);
});

test('a ticket that breaks off is printed again, and what keeps failing is told', async () => {
  const { image } = ticket(384);
  const job = {
    printers: [{ ip_address: address, paper_size: 58, connection_method: 'LAN' }],
    images: { 58: [{ image }] },
  };
  await printMultiplePOS(job);
  await printed(HEIGHT);

  received = [];
  // Only the first write fails. The line is then closed, and the lost picture goes out over a new
  // connection without a toast.
  const write = vi.spyOn(Socket.prototype, 'write').mockImplementationOnce(function (
    this: Socket,
    _: unknown,
    done: unknown,
  ) {
    this.destroy();
    (done as (error: Error) => void)(new Error('The cable was pulled'));
    return false;
  } as never);
  await printMultiplePOS(job);
  await printed(HEIGHT);
  expect(said).toEqual([]);

  // From here on every write fails, the second round included. Only that last failure is told,
  // hence one toast for two failed rounds.
  write.mockImplementation(function (this: Socket, _: unknown, done: unknown) {
    (done as (error: Error) => void)(new Error('No answer'));
    return false;
  } as never);
  await printMultiplePOS(job);
  await vi.waitFor(() => expect(said).toHaveLength(1), { timeout: 20_000 });
});

test('a connection stays open for as long as the longest of its jobs takes, copies included', async () => {
  vi.useFakeTimers();
  // With the printer replaced, only the timers that close the connection are left to watch.
  vi.spyOn(PosPrinter, 'connectMultiple').mockResolvedValue();
  vi.spyOn(PosPrinter, 'printImageBase64Multiple').mockResolvedValue();
  const close = vi.spyOn(PosPrinter, 'closeConnectMultiple').mockReturnValue();
  const printing = (length: number, copies: number) =>
    printMultiplePOS(
      {
        printers: [{ ip_address: 'kitchen', paper_size: 58, connection_method: 'LAN' }],
        images: { 58: [{ image: 'x'.repeat(length) }] },
      },
      copies,
    );
  await printing(100_000, 2);
  // The short job comes second and must not bring the closing forward, which was set for 200,000
  // characters: 100,000 for each of two copies.
  await printing(10, 1);
  await vi.advanceTimersByTimeAsync(100_000);
  expect(close).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(10_000);
  // Once only, because the second job clears the timer of the first before it sets its own.
  expect(close).toHaveBeenCalledExactlyOnceWith('kitchen');
});

test('a Bluetooth printer pushes the ticket out after its last copy, and is not tried without Bluetooth', async () => {
  const { image } = ticket(384);
  const written: Uint8Array[] = [];
  const line = { isOpen: () => true, write: async (bytes: Uint8Array) => void written.push(bytes), close() {} };
  vi.spyOn(printers, 'connectBluetooth').mockResolvedValue(line);
  const isOn = vi.spyOn(printers, 'isBluetoothOn').mockResolvedValue(true);
  const bluetooth = { bluetooth_mac_address: 'AA:BB', paper_size: 58, connection_method: 'BLUETOOTH' };
  const job = { printers: [bluetooth], images: { 58: [{ image }] } };
  await printMultiplePOS(job, 2);
  // Two copies and one feed at the end, not a feed after each copy.
  await vi.waitFor(() => expect(written).toHaveLength(3), { timeout: 20_000 });
  expect(written[0]).toEqual(written[1]);
  // ESC d feeds as many lines as its last byte says, here `LINES_AFTER_PICTURES`.
  expect([...written[2]!]).toEqual([0x1b, 0x64, 4]);

  // Bluetooth is checked before the connection, so even a line that is still open gets nothing
  // more.
  isOn.mockResolvedValue(false);
  await printMultiplePOS(job);
  expect([written.length, said.length]).toEqual([3, 1]);
});
