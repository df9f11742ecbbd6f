/** The folder of the Android SDK, if one is installed. */
export function findAndroidSdk(): string | undefined;

/** The folder of a Java Development Kit 17, if one is installed. */
export function findJdk17(): string | undefined;
