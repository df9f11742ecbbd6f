/** The folder of the Android SDK, if one is installed. */
export function findAndroidSdk(): string | undefined;
