import { resolve } from 'node:path';
import { exportApp, root } from '../../scripts/webBuild';

/** The back-end's address in the bundle: the one that `npm run android` builds with. */
export const BUILT_FOR = 'http://127.0.0.1:8787';

const OWN_FOLDER = '.cache/android';

export const bundleFolder = resolve(root, process.env.BUNDLE_DIR ?? OWN_FOLDER);

/** The places of its advertisements, which only a phone with that service asks for. */
const AD_PLACES = { EXPO_PUBLIC_AD_BANNER: 'banner', EXPO_PUBLIC_AD_REWARDED: 'rewarded' };

/** A release build doesn't minify either: it hands this very text to the Hermes compiler. */
const OPTIONS = ['--platform', 'android', '--no-bytecode', '--no-minify', '--source-maps'];

/** The phone runs the app as it stands now, unless another build is named. */
export default function buildBundle() {
  if (process.env.BUNDLE_DIR) return;
  exportApp('Android bundle', OPTIONS, OWN_FOLDER, { EXPO_PUBLIC_API_URL: BUILT_FOR, ...AD_PLACES });
}
