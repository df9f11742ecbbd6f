import { getMigrationState, saveMigrationState } from './settings';

/**
 * A data migration that fills a new version's columns using app logic. `up` must be atomic: it is retried at every
 * start until it succeeds.
 */
export interface PostMigration {
  version: number;
  up: () => Promise<void>;
}

const migrationFileList: PostMigration[] = [];
let running: Promise<void> | undefined;

/** Features call it in `atStart`. Once the migrations have been started, it is too late for another. */
export function registerPostMigration(migration: PostMigration) {
  if (running) throw new Error('Register post-migrations in `atStart`: they have been started');
  migrationFileList.push(migration);
}

export async function runPostMigrationsIfNeeded(): Promise<void> {
  const last = getMigrationState() ?? 0;
  const pending = migrationFileList.filter(({ version }) => version > last).sort((a, b) => a.version - b.version);
  if (!pending.length) {
    console.debug('CheckDatabase: nothing to fill in');
    return;
  }
  for (const [i, { version, up }] of pending.entries()) {
    try {
      await up();
      // Several features may have one for the same version.
      if (pending[i + 1]?.version !== version) saveMigrationState(version);
    } catch (error) {
      console.error(`CheckDatabase: filling in for version ${version} failed and is repeated at the next start`, error);
      return;
    }
  }
}

/** Runs the pending migrations on the first call; later calls return the same promise. */
export const startMigration = () => (running ??= runPostMigrationsIfNeeded());

/** Resolves immediately if no migration was started. */
export const waitForMigration = () => running ?? Promise.resolve();
