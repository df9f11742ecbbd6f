import { Code, Refusal } from './refusal';

/** Counts what went wrong under a name (a number, a code) and refuses further tries for a while. */
export class Tries {
  private readonly failures = new Map<string, number[]>();

  constructor(
    private readonly most: number,
    private readonly within: number,
  ) {}

  check(name: string): void {
    const recent = (this.failures.get(name) ?? []).filter(at => at > Date.now() - this.within);
    if (recent.length > 0) this.failures.set(name, recent);
    else this.failures.delete(name);
    if (recent.length >= this.most) throw new Refusal(Code.TOO_MANY, 'too_many_tries');
  }

  failed(name: string): void {
    this.failures.set(name, [...(this.failures.get(name) ?? []), Date.now()]);
  }

  forget(name: string): void {
    this.failures.delete(name);
  }
}
