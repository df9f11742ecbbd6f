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

/** All of it comes from anybody, even without a sign-in, so what is kept has its limits. */
const KEPT = 5000;
const MOST_FIELDS = 60;
const LONGEST_FIELD = 60;
const LONGEST_PATH = 200;

/** A copy, since a mere part of a long text keeps the whole of it in memory. */
const beginningOf = (name: string, length: number): string => Buffer.from(name.slice(0, length)).toString();

/** A name from outside must neither begin a line of its own in the console, where codes are read, nor flood it. */
export const printable = (name: string): string => beginningOf(name, LONGEST_PATH).replace(/[^ -~]/g, '?');

export class CallLog {
  private calls: LoggedCall[] = [];
  private readonly told = new Set<string>();

  constructor(private readonly print: (line: string) => void) {}

  add(call: LoggedCall): void {
    const fields = call.fields.slice(0, MOST_FIELDS).map(field => beginningOf(field, LONGEST_FIELD));
    this.calls.push({ ...call, path: beginningOf(call.path, LONGEST_PATH), fields });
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
