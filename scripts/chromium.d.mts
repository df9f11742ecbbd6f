/** The program's path, or nothing. */
export function findChromium(): string | undefined;
export function findChromiumForJourneys(): string | undefined;
export function installChromium(): string | undefined;
