/** Makes the code that isn't part of the start available to `import()`. Rejects if it can't be downloaded. */
export type FetchLaterScript = () => Promise<void>;
