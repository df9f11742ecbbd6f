/** How the platform describes the running system. */
export interface SystemDescription {
  /** "android", or "web" in a browser and in headless clients. */
  readonly OS: string;
  /** The API level on Android; an empty string elsewhere. */
  readonly Version: number | string;
  readonly constants: Readonly<Record<string, unknown>>;
  readonly isPad?: boolean;
  /** Returns the entry for this OS, or else the default entry. */
  select<T>(map: { [system: string]: T }): T | undefined;
}

export interface DeviceInfo {
  readonly system: SystemDescription;
  /** The display version, like "1.4.2". */
  readonly appVersionName: string;
  /** The build number, as a string of digits. */
  readonly appVersionCode: string;
  getDeviceName(): Promise<string>;
  /** Identifies this installation on this device. Stable across restarts and sign-outs. */
  getUniqueId(): Promise<string>;
  /** 0 on platforms other than Android. */
  getApiLevel(): Promise<number>;
}
