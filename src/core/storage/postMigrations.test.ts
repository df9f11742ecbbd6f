/*
 * Checks that a version counts as migrated only when all its migrations have succeeded, and that
 * late registration throws. The second test must stay last, as `startMigration` closes
 * registration for the whole module.
 */
import { expect, test, vi } from 'vitest';
import { registerPostMigration, runPostMigrationsIfNeeded, startMigration } from './postMigrations';
import { getMigrationState } from './settings';

test('a migration that fails runs again, also beside another one for the same version', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const fill = vi.fn<() => Promise<void>>().mockRejectedValueOnce(new Error('The disk is full')).mockResolvedValue();
  registerPostMigration({ version: 6, up: async () => {} });
  registerPostMigration({ version: 6, up: fill });
  // The first migration succeeds, but the version isn't saved until the last one for it has, so
  // both run again.
  await runPostMigrationsIfNeeded();
  expect(getMigrationState()).toBeUndefined();
  await runPostMigrationsIfNeeded();
  expect([fill.mock.calls.length, getMigrationState()]).toEqual([2, 6]);
});

test('one that is registered too late doesn’t go unnoticed', () => {
  void startMigration();
  expect(() => registerPostMigration({ version: 7, up: async () => {} })).toThrow('atStart');
});
