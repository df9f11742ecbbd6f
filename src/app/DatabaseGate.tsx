import { useEffect, useState, type ReactNode } from 'react';
import { DatabaseError, type OpenOptions } from '@/core/platform/database/types';
import { launchScreen } from '@/core/platform/launchScreen';
import { database } from '@/core/storage/database/database';
import { useAppState } from '@/core/utils/hooks/useAppState';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { wait } from '@/core/utils/timing';
import { OpenElsewhereScreen } from './screens/OpenElsewhereScreen';

type Outcome = 'open' | 'elsewhere' | { failure: unknown };

const tryToOpen = (options?: OpenOptions): Promise<Outcome> =>
  database.open(options).then(
    () => 'open',
    error => (error instanceof DatabaseError && error.problem === 'openElsewhere' ? 'elsewhere' : { failure: error }),
  );

/** A page that is being left, this one before it was loaded anew for example, holds on for a moment. */
const tryTwice = async () => {
  const outcome = await tryToOpen();
  if (outcome !== 'elsewhere') return outcome;
  await wait(300);
  return tryToOpen();
};

/**
 * Nothing of the app runs before its database is open. A browser opens it in one tab only: a second one connects nowhere
 * and writes nothing until the person wants the app there.
 */
export function DatabaseGate({ children }: { children: ReactNode }) {
  const [outcome, setOutcome] = useState<Outcome>();
  const appState = useAppState();
  const isOpen = outcome === 'open';

  // Asked again when the person goes and comes back: the other tab may be closed by then.
  useWatchedEffect(() => {
    if (!isOpen) void tryTwice().then(setOutcome);
  }, [appState, isOpen]);

  useEffect(() => {
    if (outcome === 'elsewhere') launchScreen.hide();
  }, [outcome]);

  if (!outcome) return null;
  if (isOpen) return children;
  if (outcome === 'elsewhere') {
    return <OpenElsewhereScreen onTakeOver={() => tryToOpen({ takeOver: true }).then(setOutcome)} />;
  }
  throw outcome.failure;
}
