interface Seen {
  id: string;
  message_id: number;
}

/** Milliseconds for which a message must have been on screen to count as seen. */
export const VIEWING_TIME = 300;

interface SeenWatchOptions<Message> {
  /** Whether the person can see the list: the app and the room are in front, and the room has made its opening report. */
  isInView(): boolean;
  isAtEnd(): boolean;
  needsReport(message: Message): boolean;
  report(message: Message): void;
}

/** Decides when to tell the server how far the person has read. Each occasion makes one report at most. */
export class SeenWatch<Message extends Seen> {
  /** The rows on screen, each with the change that brought it there. */
  private visible = new Map<string, { message: Message; change: object }>();
  private arrived: Message | undefined;

  constructor(private readonly options: SeenWatchOptions<Message>) {}

  /** Call it with all visible messages, whenever they change. */
  show(messages: readonly Message[]) {
    const change = {};
    const before = this.visible;
    this.visible = new Map(
      messages.map(message => [message.id, { message, change: before.get(message.id)?.change ?? change }]),
    );
    setTimeout(() => {
      const stayed = [...this.visible.values()].filter(row => row.change === change).map(row => row.message);
      if (stayed.length === 0 || !this.options.isInView()) return;
      // The row's own report takes over from the one for its arrival.
      if (stayed.some(({ id }) => id === this.arrived?.id)) this.arrived = undefined;
      this.reportNewest(stayed);
    }, VIEWING_TIME);
  }

  /** A message has arrived while the list is at its end. There it is seen even if it is too tall to count as visible. */
  arrive(message: Message) {
    const isWaiting = !!this.arrived;
    if (message.message_id > (this.arrived?.message_id ?? 0)) this.arrived = message;
    if (isWaiting) return;
    setTimeout(() => {
      if (this.arrived) this.lookAgain();
    }, VIEWING_TIME);
  }

  /** Also call it once the person is back. Rows that came into view meanwhile cause no further change. */
  lookAgain() {
    const { isInView, isAtEnd } = this.options;
    if (!isInView()) return;
    const inView = [...this.visible.values()].map(row => row.message);
    if (this.arrived && isAtEnd()) inView.push(this.arrived);
    this.arrived = undefined;
    this.reportNewest(inView);
  }

  /** The server keeps only the highest number, so the newest message stands for all. */
  private reportNewest(messages: Message[]) {
    const [newest] = messages.filter(this.options.needsReport).sort((a, b) => b.message_id - a.message_id);
    if (newest) this.options.report(newest);
  }
}
