import { mkdirSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import appConfig from '../../app.config.js';

export const APPLICATION_ID = 'app.vemochat';

/** Lengths are in points. Apps are drawn behind the system's bars, which are as high as the insets. */
export interface Device {
  apiLevel: number;
  window: { width: number; height: number };
  insets: { top: number; right: number; bottom: number; left: number };
}

export const newDevice: Device = {
  apiLevel: 35,
  window: { width: 390, height: 844 },
  insets: { top: 24, right: 0, bottom: 24, left: 0 },
};

/** Has a small screen, and a bar with three buttons. */
export const oldDevice: Device = {
  apiLevel: 34,
  window: { width: 360, height: 640 },
  insets: { top: 24, right: 0, bottom: 48, left: 0 },
};

/** Shows more of a list, for tests that look for something in it: nobody scrolls there. */
const tallDevice: Device = { ...newDevice, window: { width: 390, height: 1600 } };

const fontPlugin = appConfig.plugins?.find(plugin => plugin[0] === 'expo-font');
/** The fonts that the build embeds. */
export const fonts: { fontFamily: string; fontDefinitions: [{ path: string }] }[] = fontPlugin?.[1].android.fonts;

/** The system's own families, and those that the build embeds. */
export const FONT_FAMILIES = new Set([
  'sans-serif',
  'sans-serif-medium',
  'serif',
  'monospace',
  ...fonts.map(({ fontFamily }) => fontFamily),
]);

/** Something that the system shows above the app until one of its buttons is pressed. */
export interface SystemDialog {
  text: string;
  buttons: Record<string, () => void>;
}

/** What was paid for and the app has yet to use up. */
export interface StorePurchase {
  productId: string;
  dataAndroid: string;
}

export interface ShownNotification {
  identifier: string;
  /** The data of a notification that the app itself shows comes back as JSON. */
  content: { title?: string; body?: string; data?: object; dataString?: string };
  trigger: object | null;
}

/** What the system keeps while the app is closed and started again. The fakes read and write it. */
export class Android {
  /** Holds the app's files and databases, and the files that other apps share. */
  readonly disk = mkdtempSync(join(tmpdir(), 'vemochat-phone-'));
  readonly keyValueStores = new Map<string, { encryptionKey?: string; values: Map<string, string> }>();
  readonly keyStore = new Map<string, string>();
  /** Full names, such as "android.permission.CAMERA". */
  readonly granted = new Set<string>();
  readonly channels = new Map<string, object>();
  readonly notifications = new Map<string, ShownNotification>();
  /** The number on the app's icon. */
  badge = 0;
  /** Given by the push service, until the app gives it up. */
  pushToken?: string;
  /** The number that is signed in at the phone sign-in service. */
  confirmedPhone = '';
  /** What has left the phone, in turn: the names of screens, and reports. */
  readonly crashReports: unknown[] = [];
  /** By their tokens. */
  readonly purchases = new Map<string, StorePurchase>();
  /** Read at each request and each start; the app isn't told of a change. */
  isOnline = true;
  dialogs: SystemDialog[] = [];
  /** What another app has shared, until the app takes it. */
  shared: { value: string; shareType: string; mimeType: string }[] = [];

  /**
   * `backEnd` is the only host that the phone can reach. `hasServices` says whether the app was built with the settings of
   * push messages, phone sign-in, crash reports, advertising and the Google map.
   */
  constructor(
    readonly backEnd: string,
    readonly hasServices: boolean,
    readonly device = tallDevice,
  ) {
    for (const folder of ['cache', 'files']) mkdirSync(this.pathOf(`${APP_FOLDER}/${folder}`), { recursive: true });
  }

  /** Where the file with this "file://" or "content://" address lies on the test machine. */
  pathOf(uri: string) {
    return join(this.disk, decodeURIComponent(uri.replace('://', '/')));
  }

  /** Resolves to the button that was pressed. */
  ask<Button extends string>(text: string, buttons: readonly Button[]) {
    return new Promise<Button>(resolve => {
      this.dialogs.push({ text, buttons: Object.fromEntries(buttons.map(button => [button, () => resolve(button)])) });
    });
  }

  wipe() {
    rmSync(this.disk, { recursive: true, force: true });
  }
}

export const APP_FOLDER = `file:///data/user/0/${APPLICATION_ID}`;
