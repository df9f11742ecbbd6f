// Plain Node, because the setup asks before anything is installed.
import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';

const USUAL = ['Android/Sdk', 'Android/sdk', 'Library/Android/sdk', 'AppData/Local/Android/Sdk'];

export function findAndroidSdk() {
  const { ANDROID_HOME, ANDROID_SDK_ROOT } = process.env;
  const places = [ANDROID_HOME, ANDROID_SDK_ROOT, ...USUAL.map(folder => join(homedir(), folder))];
  return places.find(place => place && existsSync(place));
}
