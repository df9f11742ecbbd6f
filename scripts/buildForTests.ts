// Builds one of the apps that the tests need: "android", "browser" or "workshop". `npm test` builds them one by one.
import { buildWorkshop } from '../tests/journeys/buildApp';
import buildBundle from '../tests/phone/buildBundle';
import { buildWebApp } from './webBuild';

const builds: Record<string, () => void> = { android: buildBundle, browser: buildWebApp, workshop: buildWorkshop };
builds[process.argv[2]!]!();
