import { TurboModuleRegistry } from 'react-native';

/**
 * Whether this build has the native code of an outside service. It is left out unless the service's setting was there
 * (`react-native.config.js`), and the app then uses the form that says so.
 */
export const isLinked = (nativeModule: string) => TurboModuleRegistry.get(nativeModule) != null;
