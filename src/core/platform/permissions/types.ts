/** Named as Android names them; a browser answers for what corresponds. */
export type Permission =
  | 'CAMERA'
  | 'RECORD_AUDIO'
  | 'READ_EXTERNAL_STORAGE'
  | 'READ_MEDIA_IMAGES'
  | 'READ_MEDIA_VIDEO'
  | 'ACCESS_MEDIA_LOCATION'
  | 'ACCESS_FINE_LOCATION'
  | 'READ_CONTACTS'
  | 'BLUETOOTH_SCAN'
  | 'BLUETOOTH_CONNECT'
  | 'POST_NOTIFICATIONS';

export const PERMISSION_RESULTS = {
  /** The device lacks the feature. */
  UNAVAILABLE: 'unavailable',
  /** Refused for good; only the system settings can grant it. */
  BLOCKED: 'blocked',
  /** Refused, or never asked for; may be asked again. */
  DENIED: 'denied',
  GRANTED: 'granted',
  /** Granted for a part of the photos only. */
  LIMITED: 'limited',
} as const;

export type PermissionResult = (typeof PERMISSION_RESULTS)[keyof typeof PERMISSION_RESULTS];

export type PermissionRecord = Partial<Record<Permission, PermissionResult>>;

/** Run-time permissions. Something for which this system needs none counts as granted. */
export interface Permissions {
  /** Looks without asking. */
  check(permission: Permission): Promise<PermissionResult>;
  request(permission: Permission): Promise<PermissionResult>;
  /** One answer for each, in one dialog where the system can. */
  requestAll(permissions: readonly Permission[]): Promise<PermissionRecord>;
  /** The app's page in the system settings; does nothing where there is none. */
  openSettings(): Promise<void>;
}
