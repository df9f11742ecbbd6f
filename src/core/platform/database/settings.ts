/** What every driver sets on a new connection. */
export const COMMON_SETTINGS = [
  'pragma journal_mode = wal',
  'pragma synchronous = normal',
  // 8 MB. A batch of messages changes more index pages than the default of 2 MB holds, and would write them repeatedly.
  'pragma cache_size = -8000',
].join('; ');

export const BROWSER_SETTINGS = [
  // With a single owner, WAL works without shared memory. It is five times faster than a rollback journal.
  'pragma locking_mode = exclusive',
  COMMON_SETTINGS,
  // The library has a pool of only six files, so temporary tables must not use any.
  'pragma temp_store = memory',
  // Changed pages stay in memory until the commit, however many there are: `browserFiles.js` needs that.
  'pragma cache_spill = false',
].join('; ');
