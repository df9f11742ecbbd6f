/** What every driver sets on a new connection. */
export const COMMON_SETTINGS = [
  'pragma journal_mode = wal',
  'pragma synchronous = normal',
  // 8 MB. A batch of messages changes more index pages than the default of 2 MB holds, and would write them repeatedly.
  'pragma cache_size = -8000',
].join('; ');
