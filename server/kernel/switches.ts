/** Special answers that a test or a demonstration can ask for. */
export const switchNames = [
  /** 999 to every call. The value may be a maintenance notice. */
  'maintenance',
  /** 888 to every call. The value may be the notice's HTML. */
  'update_required',
  /** General data name a newer build: the value is its number, or {version, required_update, required_update_message}. */
  'newer_version',
  'need_clear_data',
  'token_expired',
  /** General data sign a guest in. */
  'anonymous',
  /**
   * Access tokens given out so far have expired. The value says how the refresh that follows ends:
   * "good", "bad" (refused) or "missing" (an answer without tokens).
   */
  'expired_sign_in',
  /** 401 to calls with a sign-in, whatever their token. */
  'unauthorized',
  /** 2902 or 2903 to every call. */
  'blocked',
  /** The value is the code to answer with, such as 412, 415 or 3000. */
  'refused',
  /** The work is done, then the connection is cut. */
  'lost_answer',
  /** The work is done, and the answer leaves after that many milliseconds. */
  'slow_answer',
] as const;

export type SwitchName = (typeof switchNames)[number];

export interface Switch {
  name: SwitchName;
  value: unknown;
  /** Only for calls to this path, without the service's base: "message/send", "Register". */
  path?: string;
  /** Only for this person. */
  uid?: string;
  /** Turns itself off after so many answers. */
  times?: number;
}

/** Milliseconds that an answer is held back for a value of "slow_answer". */
export const delayOf = (value: unknown): number => (value === true ? 3000 : Number(value));

const isOff = (value: unknown) => value === false || value === null || value === undefined;

export class Switches {
  private list: Switch[] = [];

  /** One name has one setting for each path and person; "off" is false. */
  set(wanted: Switch): void {
    const isOther = (known: Switch) =>
      known.name !== wanted.name || known.path !== wanted.path || known.uid !== wanted.uid;
    this.list = this.list.filter(isOther);
    if (!isOff(wanted.value)) this.list.push({ ...wanted });
  }

  reset(): void {
    this.list = [];
  }

  /** The value that holds for this call, counted as used. */
  take(name: SwitchName, path: string, uid?: string): unknown {
    const found = this.list.find(
      known =>
        known.name === name &&
        (known.path === undefined || known.path === path) &&
        (known.uid === undefined || known.uid === uid),
    );
    if (!found) return undefined;
    if (found.times !== undefined) {
      found.times -= 1;
      if (found.times <= 0) this.list = this.list.filter(known => known !== found);
    }
    return found.value;
  }
}
