interface Seen {
  id: string;
  message_id: number;
}

/** Milliseconds for which a message must have been on screen to count as seen. */
export const VIEWING_TIME = 300;

interface SeenWatchOptions<Message> {
  /** Whether the person can see the list: its room is in front, and has made its opening report. */
  isInView(): boolean;
  isAppActive(): boolean;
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

  /** A message has arrived while the list is at its end. This counts on a covered screen too. */
  arrive(message: Message) {
    const isWaiting = !!this.arrived;
    if (message.message_id > (this.arrived?.message_id ?? 0)) this.arrived = message;
    if (isWaiting) return;
    setTimeout(() => {
      const { arrived } = this;
      this.arrived = undefined;
      if (arrived) this.reportNewest([arrived]);
    }, VIEWING_TIME);
  }

  /** The person is back. Rows that came into view meanwhile cause no further change. */
  lookAgain() {
    if (this.options.isInView()) this.reportNewest([...this.visible.values()].map(row => row.message));
  }

  /** The server keeps only the highest number, so the newest message stands for all. */
  private reportNewest(messages: Message[]) {
    const { isAppActive, needsReport, report } = this.options;
    const [newest] = messages.filter(needsReport).sort((a, b) => b.message_id - a.message_id);
    if (newest && isAppActive()) report(newest);
  }
}
