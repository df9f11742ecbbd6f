/** Makes the code that isn't part of the start available to `import()`. Rejects if it can't be downloaded. */
export type FetchLaterScript = () => Promise<void>;

/**
 * Call it when a part of the app could not be downloaded. A newer version on the server has files with other names, and
 * trying again would never help, so the page starts anew with that version.
 */
export type ReloadIfReplaced = () => void;
