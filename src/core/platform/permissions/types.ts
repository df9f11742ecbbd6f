/** Android's permission names. The web implementation maps them to their browser equivalents. */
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
  /** Granted for selected photos only. */
  LIMITED: 'limited',
} as const;

export type PermissionResult = (typeof PERMISSION_RESULTS)[keyof typeof PERMISSION_RESULTS];

export type PermissionRecord = Partial<Record<Permission, PermissionResult>>;

/** Runtime permissions. One that this platform doesn't require counts as granted. */
export interface Permissions {
  /** Never prompts. */
  check(permission: Permission): Promise<PermissionResult>;
  request(permission: Permission): Promise<PermissionResult>;
  /** Returns a result for each permission, using a single dialog where possible. */
  requestAll(permissions: readonly Permission[]): Promise<PermissionRecord>;
  /** Opens the app's page in the system settings. Does nothing in a browser. */
  openSettings(): Promise<void>;
}
