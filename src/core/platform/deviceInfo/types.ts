/** How the platform describes the running system. */
export interface SystemDescription {
  /** "android", or "web" in a browser and in clients without a screen. */
  readonly OS: string;
  /** On Android the API level; the empty text elsewhere. */
  readonly Version: number | string;
  readonly constants: Readonly<Record<string, unknown>>;
  readonly isPad?: boolean;
  /** The entry for this system, else the common one. */
  select<T>(map: { [system: string]: T }): T | undefined;
}

export interface DeviceInfo {
  readonly system: SystemDescription;
  /** As people read it, like "1.4.2". */
  readonly appVersionName: string;
  /** The build number, a text of digits. */
  readonly appVersionCode: string;
  getDeviceName(): Promise<string>;
  /** Tells this installation on this device from every other; stays the same over restarts and sign-outs. */
  getUniqueId(): Promise<string>;
  /** 0 where there is no Android. */
  getApiLevel(): Promise<number>;
}
