import type { FetchLaterScript, ReloadIfReplaced } from './types';

/** On Android all code is in the installed app. */
export const fetchLaterScript: FetchLaterScript = async () => {};
export const reloadIfReplaced: ReloadIfReplaced = () => {};
