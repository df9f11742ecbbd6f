/**
 * Joins a prefix, the current milliseconds and two random numbers into one key.
 */
const randomPart = () => Math.round(Math.random() * 1_000_000);

export const genUniqueKey = (prefix: string) => `${prefix}-${randomPart()}-${Date.now()}-${randomPart()}`;
