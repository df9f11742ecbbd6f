import type { Fake } from '../border';
import { advertising } from './advertising';
import { device } from './device';
import { files } from './files';
import { firebase } from './firebase';
import { gallery } from './gallery';
import { keyValue } from './keyValue';
import { media } from './media';
import { expoFetch, networkState, webSockets, xmlHttpRequest } from './network';
import { notifications } from './notifications';
import { permissions } from './permissions';
import { purchases } from './purchases';
import { nativeAnimations, reactNative } from './reactNative';
import { errorReports, timers } from './runtime';
import { scanning } from './scanning';
import { sqlite } from './sqlite';
import { viewLibraries } from './viewLibraries';
import { worklets } from './worklets';

/** Everything native that the phone has. A feature that brings a native module adds its fake here. */
export const fakes: Fake[] = [
  timers,
  errorReports,
  reactNative,
  nativeAnimations,
  viewLibraries,
  worklets,
  xmlHttpRequest,
  expoFetch,
  webSockets,
  networkState,
  sqlite,
  keyValue,
  files,
  gallery,
  media,
  permissions,
  notifications,
  scanning,
  purchases,
  firebase,
  advertising,
  device,
];
