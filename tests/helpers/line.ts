import { once } from 'node:events';
import { createServer, request as ask, type IncomingMessage, type ServerResponse } from 'node:http';
import { connect, type AddressInfo, type Socket } from 'node:net';
import type { Readable, Writable } from 'node:stream';
import { setImmediate } from 'node:timers/promises';

/** What goes through at a time, so that everything on a slow line gets its share. */
const PIECE = 500;

interface Counts {
  requests: number;
  /** Of bodies, both ways, and of all that sockets carry. */
  bytes: number;
}

/** A line between the app and a back-end, which can be as bad as in a train. */
export class Line {
  /** Where the app finds the back-end, in place of its own address. */
  url = '';
  readonly counts: Counts = { requests: 0, bytes: 0 };
  /**
   * A hotel gives its own page in place of every answer until somebody has signed in there, with this status. The app's
   * files are spared.
   */
  signInPage: 200 | 401 | undefined;
  private isSlow = false;
  /** What waits to go through a slow line, in this order. */
  private readonly waiting: (() => void)[] = [];
  private readonly held = new Map<string, { answered: () => void; isReleased: Promise<void> }>();
  private readonly sockets = new Set<Socket>();
  private readonly server = createServer((request, response) => void this.carry(request, response).catch(() => {}));

  private backEnd = '';

  /** `backEnd` is the address to which the line leads. */
  async open(backEnd: string): Promise<this> {
    this.backEnd = backEnd;
    this.server.on('connection', socket => this.keep(socket));
    this.server.on('upgrade', (request, socket: Socket, head) => this.join(request, socket, head));
    this.server.listen(0, '127.0.0.1');
    await once(this.server, 'listening');
    this.url = `http://127.0.0.1:${(this.server.address() as AddressInfo).port}`;
    return this;
  }

  async close(): Promise<void> {
    this.speedUp();
    for (const socket of this.sockets) socket.destroy();
    this.server.close();
    await once(this.server, 'close');
  }

  /**
   * Keeps the answers to a path that ends so until `release` is called. `isAnswered` ends when the back-end has given the
   * first.
   */
  hold(path: string) {
    const steps = { release: () => {}, answered: () => {} };
    const isReleased = new Promise<void>(resolve => (steps.release = resolve)).then(() => void this.held.delete(path));
    const isAnswered = new Promise<void>(resolve => (steps.answered = resolve));
    this.held.set(path, { answered: steps.answered, isReleased });
    return { isAnswered, release: steps.release };
  }

  /** From now on, bytes go through only when `pass` lets them. */
  slowDown() {
    this.isSlow = true;
  }

  speedUp() {
    this.isSlow = false;
    for (const go of this.waiting.splice(0)) go();
  }

  /** Whether a slow line has something to carry. */
  get isBusy() {
    return this.waiting.length > 0;
  }

  /** Lets so many bytes through. Ends earlier if nothing is left to carry. */
  async pass(bytes: number): Promise<void> {
    for (let left = bytes; left > 0; left -= PIECE) {
      // What has just gone through may bring more, as soon as it has been read.
      for (let turn = 0; this.waiting.length === 0 && turn < 20; turn += 1) await setImmediate();
      const go = this.waiting.shift();
      if (!go) return;
      go();
    }
  }

  private keep(socket: Socket) {
    this.sockets.add(socket);
    socket.on('close', () => this.sockets.delete(socket)).on('error', () => socket.destroy());
  }

  private async move(from: Readable, to: Writable) {
    for await (const chunk of from as AsyncIterable<Buffer>) {
      for (let start = 0; start < chunk.length; start += PIECE) {
        if (this.isSlow) await new Promise<void>(resolve => this.waiting.push(resolve));
        const piece = chunk.subarray(start, start + PIECE);
        this.counts.bytes += piece.length;
        if (!to.write(piece)) await once(to, 'drain');
      }
    }
    to.end();
  }

  private async carry(request: IncomingMessage, response: ServerResponse) {
    this.counts.requests += 1;
    const { method, url: path = '', headers } = request;
    const onward = ask(this.backEnd + path, { method, headers });
    response.on('close', () => onward.destroy());
    onward.on('error', () => response.destroy());
    void this.move(request, onward).catch(() => onward.destroy());
    const [answer] = (await once(onward, 'response')) as [IncomingMessage];

    const name = [...this.held.keys()].find(ending => path.split('?')[0]!.endsWith(ending));
    const hold = this.held.get(name ?? '');
    hold?.answered();
    await hold?.isReleased;
    if (this.signInPage && method === 'POST') {
      answer.resume();
      response.writeHead(this.signInPage, { 'Content-Type': 'text/html' }).end('<html>Welcome to our hotel</html>');
      return;
    }
    response.writeHead(answer.statusCode!, answer.headers);
    await this.move(answer, response);
  }

  /** A socket that stays open is carried as it is. */
  private join(request: IncomingMessage, socket: Socket, head: Buffer) {
    if (this.signInPage) return socket.destroy();
    const { hostname, port } = new URL(this.backEnd);
    const onward = connect(Number(port), hostname);
    this.keep(onward);
    socket.on('close', () => onward.destroy());
    onward.on('close', () => socket.destroy());
    const headers = request.rawHeaders.flatMap((name, i, all) => (i % 2 ? [] : `${name}: ${all[i + 1]}`));
    onward.write(`${[`GET ${request.url} HTTP/1.1`, ...headers].join('\r\n')}\r\n\r\n`);
    onward.write(head);
    for (const [from, to] of [[socket, onward] as const, [onward, socket] as const]) {
      void this.move(from, to).catch(() => to.destroy());
    }
  }
}
