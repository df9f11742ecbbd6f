/** The features' socket listeners. Features that load after the start get the events that came before them. */
import type { Socket } from 'socket.io-client';

type Attach = () => void;

/** If the features never load, the oldest events are dropped so that memory doesn't grow without end. */
const MOST_KEPT = 1000;

export class FeatureListeners {
  private readonly registered: Attach[] = [];
  private readonly attached = new Set<Attach>();
  private isListening = false;
  /** Events since the sign-in, kept while features are still to load. */
  private missed?: [event: string, ...payload: unknown[]][];

  constructor(private readonly socket: Socket) {
    socket.onAny((event: string, ...payload) => {
      if (this.missed?.length === MOST_KEPT) this.missed.shift();
      this.missed?.push([event, ...payload]);
    });
  }

  /** `attach` calls `onSocket`. It runs once per sign-in, as soon as the socket has registered. */
  add(attach: Attach) {
    this.registered.push(attach);
    if (this.isListening) this.attachAll();
  }

  /** Keeps events for listeners that are added later, until the returned function is called. */
  keepEvents() {
    this.missed = [];
    return () => void (this.missed = undefined);
  }

  attachAll() {
    this.isListening = true;
    for (const attach of this.registered) if (!this.attached.has(attach)) this.attachAndReplay(attach);
  }

  /** Call when a sign-out has removed all handlers from the socket. */
  reset() {
    this.isListening = false;
    this.attached.clear();
    this.missed &&= [];
  }

  private attachAndReplay(attach: Attach) {
    const missed = this.missed ?? [];
    const earlier = new Set(missed.flatMap(([event]) => this.socket.listeners(event)));
    this.attached.add(attach);
    attach();
    for (const [event, ...payload] of missed) {
      for (const listener of this.socket.listeners(event)) if (!earlier.has(listener)) listener(...payload);
    }
  }
}
