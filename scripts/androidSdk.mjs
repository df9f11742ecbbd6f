// What an Android build needs of the machine. Plain Node, because the setup asks before anything is installed.
import { existsSync, readdirSync, readFileSync, realpathSync } from 'node:fs';
import { homedir } from 'node:os';
import { delimiter, dirname, join } from 'node:path';

const USUAL = ['Android/Sdk', 'Android/sdk', 'Library/Android/sdk', 'AppData/Local/Android/Sdk'];

export function findAndroidSdk() {
  const { ANDROID_HOME, ANDROID_SDK_ROOT } = process.env;
  const places = [ANDROID_HOME, ANDROID_SDK_ROOT, ...USUAL.map(folder => join(homedir(), folder))];
  return places.find(place => place && existsSync(place));
}

/** The build fetches what the SDK lacks, but only under a licence that somebody has accepted. */
export const isLicenceAccepted = sdk => existsSync(join(sdk, 'licenses/android-sdk-license'));

/** What `folder` holds. It may be missing, or a file. */
function inside(folder) {
  try {
    return readdirSync(folder).map(name => join(folder, name));
  } catch {
    return [];
  }
}

const JAVA_OF_USER = [
  'Library/Java/JavaVirtualMachines',
  '.jdks',
  '.sdkman/candidates/java',
  '.asdf/installs/java',
  '.jabba/jdk',
  '.gradle/jdks',
];
const JAVA_OF_SYSTEM = [
  '/Library/Java/JavaVirtualMachines',
  '/usr/lib/jvm',
  '/usr/lib64/jvm',
  '/usr/java',
  '/usr/local/java',
  '/opt/java',
];

/** Where Gradle looks for Java, each version in a folder of its own. What it fetched itself may lie one level deeper. */
function javaFolders() {
  const ofUser = JAVA_OF_USER.map(folder => join(homedir(), folder));
  return [...ofUser, ...inside(join(homedir(), '.gradle/jdks')), ...JAVA_OF_SYSTEM];
}

/** A runtime without the compiler says the same about its version. */
function isJdk17(folder) {
  const about = join(folder, 'release');
  const hasCompiler = ['javac', 'javac.exe'].some(name => existsSync(join(folder, 'bin', name)));
  return hasCompiler && existsSync(about) && /^JAVA_VERSION="17\b/m.test(readFileSync(about, 'utf8'));
}

/** React Native's build asks for Java 17, and can't fetch it by itself. */
export function findJdk17() {
  const onPath = (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap(folder => [join(folder, 'javac'), join(folder, 'javac.exe')])
    .filter(program => existsSync(program))
    .map(program => dirname(dirname(realpathSync(program))));
  const installed = javaFolders()
    .flatMap(inside)
    .flatMap(folder => [folder, join(folder, 'Contents/Home')]);
  return [process.env.JAVA_HOME, ...onPath, ...installed].find(folder => folder && isJdk17(folder));
}
