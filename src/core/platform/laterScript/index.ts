import type { FetchLaterScript } from './types';

/** On Android all code is in the installed app. */
export const fetchLaterScript: FetchLaterScript = async () => {};
