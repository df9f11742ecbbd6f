interface Seen {
  id: string;
  message_id: number;
}

/** Milliseconds for which a message must have been on screen to count as seen. */
export const VIEWING_TIME = 300;

interface SeenWatchOptions<Message> {
  /** Whether the person can see the list: the app and the room are in front, and the room has made its opening report. */
  isInView(): boolean;
  /** The newest message, if the list is at its end. There it is seen even if it is too tall to count as visible. */
  newestAtEnd(): Message | undefined;
  needsReport(message: Message): boolean;
  report(message: Message): void;
}

/** Decides when to tell the server how far the person has read. Each occasion makes one report at most. */
export class SeenWatch<Message extends Seen> {
  /** The rows on screen, each with the change that brought it there. */
  private visible = new Map<string, { message: Message; change: object }>();
  private arrival: ReturnType<typeof setTimeout> | undefined;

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
      if (stayed.length > 0) this.reportNewest(stayed);
    }, VIEWING_TIME);
  }

  /**
   * Call it when the person or a message has come to the end of the list, and when the person is back in the room: rows that
   * have come into view meanwhile cause no further change.
   */
  arrive() {
    const lookAgain = () => this.reportNewest([...this.visible.values()].map(row => row.message));
    this.arrival ??= setTimeout(lookAgain, VIEWING_TIME);
  }

  /** The server keeps only the highest number, so the newest message stands for all. */
  private reportNewest(messages: Message[]) {
    clearTimeout(this.arrival);
    this.arrival = undefined;
    const { isInView, newestAtEnd, needsReport, report } = this.options;
    if (!isInView()) return;
    const atEnd = newestAtEnd();
    const seen = atEnd ? [...messages, atEnd] : messages;
    const [newest] = seen.filter(needsReport).sort((a, b) => b.message_id - a.message_id);
    if (newest) report(newest);
  }
}
