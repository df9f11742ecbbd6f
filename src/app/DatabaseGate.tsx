import { Activity, useEffect, useState, type ReactNode } from 'react';
import { DatabaseError, type OpenOptions } from '@/core/platform/database/types';
import { launchScreen } from '@/core/platform/launchScreen';
import { database } from '@/core/storage/database/database';
import { readSignInBackup } from '@/core/storage/signInBackup';
import { useAppState } from '@/core/utils/hooks/useAppState';
import { Platform } from '@/core/utils/platformInfo';
import { wait } from '@/core/utils/timing';
import { recoverSignIn } from '@/features/account/data/recoverSignIn';
import { FullDeviceScreen } from './screens/FullDeviceScreen';
import { NoFilesScreen } from './screens/NoFilesScreen';
import { OpenElsewhereScreen } from './screens/OpenElsewhereScreen';

/** Nothing helps but another window or address. */
const WITHOUT_FILES = { noFiles: 'msg_app_no_files', notSecure: 'msg_app_not_secure' } as const;
const isWithoutFiles = (outcome: unknown): outcome is keyof typeof WITHOUT_FILES =>
  typeof outcome === 'string' && outcome in WITHOUT_FILES;

type Outcome = 'open' | 'openElsewhere' | 'full' | keyof typeof WITHOUT_FILES | { failure: unknown };

async function tryToOpen(options?: OpenOptions): Promise<Outcome> {
  try {
    const [backup] = await Promise.all([readSignInBackup(), database.open(options)]);
    recoverSignIn(backup);
    return 'open';
  } catch (error) {
    const problem = error instanceof DatabaseError && error.problem;
    const isExplained = problem === 'openElsewhere' || problem === 'full' || isWithoutFiles(problem);
    return isExplained ? problem : { failure: error };
  }
}

/** Retries once, because a page that is unloading (this one before a reload, for example) holds the lock briefly. */
const tryTwice = async () => {
  const outcome = await tryToOpen();
  if (outcome !== 'openElsewhere') return outcome;
  await wait(300);
  return tryToOpen();
};

/**
 * Renders the app only once its database is open. In a browser only one tab can open it: a second tab neither connects
 * nor writes until the user chooses to take over.
 */
export function DatabaseGate({ children }: { children: ReactNode }) {
  const [outcome, setOutcome] = useState<Outcome>();
  const appState = useAppState();
  const isSettled = outcome === 'open' || isWithoutFiles(outcome);

  // Retry when the app state changes: the other tab may have been closed by then.
  useEffect(() => {
    if (!isSettled) void tryTwice().then(setOutcome);
  }, [appState, isSettled]);

  useEffect(() => {
    if (outcome && outcome !== 'open') launchScreen.hide();
  }, [outcome]);

  // A browser waits for its database's worker. A hidden render runs no effects, but loads the app's modules meanwhile.
  if (!outcome) return Platform.OS === 'web' && <Activity mode="hidden">{children}</Activity>;
  if (outcome === 'open') return children;
  if (isWithoutFiles(outcome)) return <NoFilesScreen reason={WITHOUT_FILES[outcome]} />;
  if (outcome === 'full') return <FullDeviceScreen onRetry={() => tryToOpen().then(setOutcome)} />;
  if (outcome === 'openElsewhere') {
    return <OpenElsewhereScreen onTakeOver={() => tryToOpen({ takeOver: true }).then(setOutcome)} />;
  }
  throw outcome.failure;
}
