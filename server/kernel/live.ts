import type { Server as HttpServer } from 'node:http';
import { Server, type Socket } from 'socket.io';
import type { ServerTime } from '@/core/network/answers/envelope';
import type { PushMessage } from '@/core/network/answers/notifications';
import type { OrderPushes } from '@/core/network/answers/orders';
import type { MemberSeenPush, SocketPushes } from '@/core/network/answers/socket';
import { asBody, type Body } from './reading';

const roomOf = (personId: string) => `person:${personId}`;
const sessionRoom = (session: string) => `session:${session}`;

const forget = (socket: Socket) => {
  for (const room of socket.rooms) if (room !== socket.id) void socket.leave(room);
};

/** Part of the protocol, though the app has no use for them. */
interface UnheardPushes {
  UserReceivedMessage: { group_id: string; uid: string; message_id: number };
  ForwardedMessage: { group_id: string; message_id: number; new_message_id: number; delivered_at: ServerTime };
}

type Pushes = SocketPushes & OrderPushes & UnheardPushes;

interface Waiting {
  send(): void;
  event?: string;
  payload?: unknown;
  people?: string[];
}

/** Tells people's devices what has happened. What a call has to tell goes out when its work is safely written. */
export class Live {
  readonly io: Server;
  private waiting: Waiting[] = [];

  /** `shape` gives every payload the form in which it goes out. */
  constructor(
    server: HttpServer,
    private readonly shape = (payload: unknown) => payload,
  ) {
    this.io = new Server(server, { cors: { origin: '*' }, maxHttpBufferSize: 1_000_000, serveClient: false });
  }

  /** All their devices, or all but the one that is signed in with this session. */
  tell<Event extends keyof Pushes>(
    people: string | string[],
    event: Event,
    payload: Pushes[Event],
    exceptSession?: string,
  ): void {
    this.emit(people, event, payload, exceptSession);
  }

  /** To everybody who has the chat open. */
  tellSeen(people: string[], groupId: string, payload: MemberSeenPush): void {
    this.emit(people, `UserSeenMessage_${groupId}`, payload);
  }

  /** An app-support chat has changed; its id is the event's name. */
  tellSupportGroup(personId: string, groupId: string): void {
    this.emit(personId, groupId, {});
  }

  /** Plays the part of the push service. */
  push(people: string | string[], message: PushMessage): void {
    this.emit(people, 'test:push', message);
  }

  /** The work is written: everybody may know. */
  flush(): void {
    const ready = this.waiting;
    this.waiting = [];
    for (const { send } of ready) send();
  }

  /** Takes these events out of what the current call has to tell. */
  withhold(isMeant: (event: string, payload: Body, people: string[]) => boolean): void {
    this.waiting = this.waiting.filter(
      ({ event, payload, people = [] }) => !event || !isMeant(event, asBody(payload), people),
    );
  }

  /** The work was refused or has failed: nothing has happened. */
  drop(): void {
    this.waiting = [];
  }

  join(socketId: string, personId: string, session: string): void {
    const socket = this.io.of('/').sockets.get(socketId);
    if (!socket) return;
    forget(socket);
    void socket.join([roomOf(personId), sessionRoom(session)]);
  }

  /** After a sign-out, that device hears nothing more. */
  dismiss(session: string): void {
    this.waiting.push({ send: () => this.socketsIn(sessionRoom(session)).forEach(forget) });
  }

  dismissAll(personId: string): void {
    this.waiting.push({ send: () => this.socketsIn(roomOf(personId)).forEach(forget) });
  }

  /** Breaks the connections as a bad line would: the devices connect again by themselves. */
  cut(personId?: string): void {
    const sockets = personId ? this.socketsIn(roomOf(personId)) : [...this.io.of('/').sockets.values()];
    for (const socket of sockets) socket.conn.close();
  }

  async close(): Promise<void> {
    await this.io.close();
  }

  private socketsIn(room: string): Socket[] {
    return [...this.io.of('/').sockets.values()].filter(socket => socket.rooms.has(room));
  }

  private emit(to: string | string[], event: string, payload: unknown, exceptSession?: string): void {
    const people = [to].flat();
    const rooms = people.map(roomOf);
    const except = exceptSession ? sessionRoom(exceptSession) : [];
    const send = () => this.io.to(rooms).except(except).emit(event, this.shape(payload));
    if (rooms.length > 0) this.waiting.push({ send, event, payload, people });
  }
}
