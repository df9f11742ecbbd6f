/** What a call looked like from outside. No value of any field is kept. */
export interface LoggedCall {
  method: string;
  service: string;
  path: string;
  body: 'none' | 'json' | 'form';
  /** Names of the body's fields, in order. */
  fields: string[];
  isKnown: boolean;
}

const KEPT = 5000;

/** A name from outside must neither begin a line of its own in the console, where codes are read, nor flood it. */
export const printable = (name: string): string => name.slice(0, 200).replace(/[^ -~]/g, '?');

export class CallLog {
  private calls: LoggedCall[] = [];
  private readonly told = new Set<string>();

  constructor(private readonly print: (line: string) => void) {}

  add(call: LoggedCall): void {
    this.calls.push(call);
    if (this.calls.length > KEPT) this.calls = this.calls.slice(-KEPT / 2);
    const name = printable(`${call.service}/${call.path}`);
    if (call.isKnown || this.told.has(name)) return;
    if (this.told.size >= KEPT) this.told.clear();
    this.told.add(name);
    this.print(`Not answered here: ${call.method} ${name}`);
  }

  list(): LoggedCall[] {
    return this.calls;
  }

  reset(): void {
    this.calls = [];
  }
}
