import { randomInt, randomUUID } from 'node:crypto';
import { normalTarget, randomToken } from './accounts';
import { Code, Refusal } from './refusal';
import { Tries } from './tries';

const MINUTE = 60_000;
const CODE_LASTS = 3 * MINUTE;
const TOKEN_LASTS = 10 * MINUTE;
const HANDLE_LASTS = 30 * MINUTE;
const WRONG_TRIES = 5;

interface SentCode {
  id: string;
  target: string;
  code: string;
  until: number;
  wrong: number;
  /** The token that it has become. */
  token?: string;
}

interface Handle<Flow> {
  purpose: string;
  flow: Flow;
  until: number;
}

/**
 * One-time codes and the handles that hold the steps of a flow together. They live for minutes, so they stay in
 * memory; whoever is in the middle of a flow when the server restarts asks for a new code.
 */
export class OneTimeCodes {
  /** How many have gone out. */
  sent = 0;
  private codes: SentCode[] = [];
  private readonly tokens = new Map<string, { target: string; until: number }>();
  private readonly handles = new Map<string, Handle<unknown>>();
  private readonly challenges = new Map<string, string>();
  private readonly requests = new Tries(8, 10 * MINUTE);

  constructor(private readonly deliver: (target: string, code: string) => void) {}

  /** Has a code delivered and answers its id. An earlier code for the same target stops being good. */
  send(target: string): string {
    const to = normalTarget(target);
    this.requests.check(to);
    this.requests.failed(to);
    this.codes = this.codes.filter(sent => sent.target !== to && sent.until > Date.now());
    const sent = { id: randomUUID(), target: to, code: String(randomInt(0, 1_000_000)).padStart(6, '0'), wrong: 0 };
    this.codes.push({ ...sent, until: Date.now() + CODE_LASTS });
    this.sent += 1;
    this.deliver(to, sent.code);
    return sent.id;
  }

  /**
   * A right code becomes a token that is good once, for its target only. Until that is spent, the code may come again,
   * because the answer was lost.
   */
  verify(target: string, code: string, id?: string): string {
    const isMeant = (sent: SentCode) => sent.target === normalTarget(target) && (id ?? sent.id) === sent.id;
    const sent = this.codes.find(isMeant);
    if (!sent || sent.until <= Date.now()) throw new Refusal(Code.CODE_EXPIRED, 'code_expired');
    if (sent.code !== code) {
      sent.wrong += 1;
      if (sent.wrong >= WRONG_TRIES) this.codes = this.codes.filter(known => known !== sent);
      throw new Refusal(Code.CODE_INVALID, 'code_wrong');
    }
    this.requests.forget(sent.target);
    sent.token ??= this.proofOf(sent.target);
    return sent.token;
  }

  /** A token that proves that its holder answers under this number or address. */
  proofOf(target: string): string {
    for (const [token, { until }] of this.tokens) if (until <= Date.now()) this.tokens.delete(token);
    const token = randomToken();
    this.tokens.set(token, { target: normalTarget(target), until: Date.now() + TOKEN_LASTS });
    return token;
  }

  /** Spends a token. */
  requireProof(token: string, target: string): void {
    const found = this.tokens.get(token);
    this.tokens.delete(token);
    this.codes = this.codes.filter(sent => sent.token !== token);
    if (!found || found.until <= Date.now() || found.target !== normalTarget(target)) {
      throw new Refusal(Code.CODE_EXPIRED, 'code_expired');
    }
  }

  open<Flow>(purpose: string, flow: Flow): string {
    for (const [code, handle] of this.handles) if (handle.until <= Date.now()) this.handles.delete(code);
    const code = randomToken();
    this.handles.set(code, { purpose, flow, until: Date.now() + HANDLE_LASTS });
    return code;
  }

  /** The flow that a handle stands for; it can be asked for again until the flow is closed. */
  resume<Flow>(purpose: string, code: string): Flow {
    const handle = this.handles.get(code);
    if (!handle || handle.purpose !== purpose || handle.until <= Date.now()) {
      throw new Refusal(Code.CODE_EXPIRED, 'flow_expired');
    }
    return handle.flow as Flow;
  }

  close(code: string): void {
    this.handles.delete(code);
  }

  /** A code that a password is proved with, once, by the device that asked for it. */
  challenge(name: string): string {
    const code = randomToken();
    this.challenges.set(name, code);
    return code;
  }

  challenged(name: string): string | undefined {
    const code = this.challenges.get(name);
    this.challenges.delete(name);
    return code;
  }

  /** For the test address: what was sent to this target last. */
  sentTo(target: string): string[] {
    const to = normalTarget(target);
    return this.codes
      .filter(sent => sent.target === to && !sent.token && sent.until > Date.now())
      .map(sent => sent.code);
  }
}
