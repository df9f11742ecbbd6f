// Puts everything in place that a fresh checkout lacks. Plain Node, because nothing is installed yet.
//   node scripts/setup.mjs            the packages
//   node scripts/setup.mjs --browser  the packages and a Chromium for the journeys
//   node scripts/setup.mjs --android  the packages, if there is what an Android build needs
import { execSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { findAndroidSdk, findJdk17, isLicenceAccepted } from './androidSdk.mjs';

const root = dirname(dirname(fileURLToPath(import.meta.url)));

function stop(...sentences) {
  console.error(`\n${sentences.join('\n')}\n`);
  process.exit(1);
}

/** The oldest versions that will do. The last one also stands for all later lines. */
const { engines } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'));
const oldest = engines.node.match(/[\d.]+/g);
const { node } = process.versions;
const ofLine = oldest.find(version => Number.parseInt(version, 10) === Number.parseInt(node, 10)) ?? oldest.at(-1);
if (node.localeCompare(ofLine, 'en', { numeric: true }) < 0) {
  stop(
    `VemoChat needs Node ${oldest.join(', ')} or newer, and this is ${node}. Get the current one at https://nodejs.org.`,
  );
}

/** The lock file says what must be installed, so its fingerprint says whether it is. */
function installPackages() {
  const mark = join(root, 'node_modules', '.vemochat-installed');
  const wanted = createHash('sha256')
    .update(readFileSync(join(root, 'package-lock.json')))
    .update(process.versions.modules)
    .digest('hex');
  if (existsSync(mark) && readFileSync(mark, 'utf8') === wanted) return;

  console.log('Installing packages ...');
  try {
    execSync('npm ci --no-audit --no-fund --loglevel=error', {
      cwd: root,
      stdio: ['ignore', 'inherit', 'pipe'],
      encoding: 'utf8',
      env: { ...process.env, NODE_ENV: 'development' },
    });
  } catch (error) {
    const told = error.stderr || error.message;
    const offline = /ENOTFOUND|EAI_AGAIN|ECONNREFUSED|ECONNRESET|ETIMEDOUT|ENETUNREACH|network/i.test(told);
    if (!offline) console.error(told);
    stop(
      offline
        ? 'The packages could not be fetched: the package registry cannot be reached. Check the network and run this again.'
        : 'The packages could not be installed. What npm says about it stands above.',
    );
  }
  writeFileSync(mark, wanted);
}

/** Without these, the build would stop only after minutes. */
function missingForAndroid() {
  const sdk = findAndroidSdk();
  const missing = [];
  if (!findJdk17()) missing.push('No JDK 17 was found. Install it beside any other, or set JAVA_HOME to its folder.');
  if (!sdk) missing.push('No Android SDK was found. Install it, or set ANDROID_HOME to its folder.');
  else if (!isLicenceAccepted(sdk)) {
    missing.push(`The licences of the Android SDK in ${sdk} have not been accepted yet.`);
  }
  return missing;
}

if (process.argv.includes('--android')) {
  const missing = missingForAndroid();
  if (missing.length > 0) {
    stop(...missing, 'README.md says what to do. To try the app in a browser instead: npm start');
  }
}

installPackages();

if (process.argv.includes('--browser')) {
  const { installChromium } = await import('./chromium.mjs');
  const found = installChromium();
  if (!found) {
    stop(
      'No Chromium was found, and none could be installed. The journeys need one:',
      'install it (on Debian: apt-get install chromium), or set CHROMIUM_PATH to its program.',
    );
  }
}
