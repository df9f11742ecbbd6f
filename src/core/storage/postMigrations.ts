import { getMigrationState, saveMigrationState } from './settings';

/**
 * Fills columns that a new version added, where only the app's own rules can say what belongs there. `up` fails as a
 * whole or succeeds: it is repeated at the next start until it has succeeded once.
 */
export interface PostMigration {
  version: number;
  up: () => Promise<void>;
}

const migrationFileList: PostMigration[] = [];

/** For the features whose rules fill the columns; before the app is shown. */
export function registerPostMigration(migration: PostMigration) {
  migrationFileList.push(migration);
}

export async function runPostMigrationsIfNeeded(): Promise<void> {
  const last = getMigrationState() ?? 0;
  const pending = migrationFileList.filter(({ version }) => version > last).sort((a, b) => a.version - b.version);
  if (!pending.length) {
    console.debug('CheckDatabase: nothing to fill in');
    return;
  }
  for (const { version, up } of pending) {
    try {
      await up();
      saveMigrationState(version);
    } catch (error) {
      console.error(`CheckDatabase: filling in for version ${version} failed and is repeated at the next start`, error);
      return;
    }
  }
}

let running: Promise<void> | undefined;

/** Runs them at the first call; later calls wait for the same run. */
export const startMigration = () => (running ??= runPostMigrationsIfNeeded());

/** Ends at once when none was started. */
export const waitForMigration = () => running ?? Promise.resolve();
