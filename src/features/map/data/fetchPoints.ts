import { asFailure } from '@/core/network/failure';
import { keepTrying } from '@/core/network/keepTrying';
import { showError } from '@/core/utils/feedback';

/**
 * The points of a map, or nothing if the request fails. A map at rest asks for nothing more, so a failure that may pass
 * is followed by further tries, and `onLate` hears when one of them succeeds.
 */
export const fetchPoints = <Points>(name: string, ask: () => Promise<Points | undefined>, onLate: () => void) =>
  new Promise<Points | undefined>(resolve => {
    void keepTrying(name, async isFirstTry => {
      try {
        const found = await ask();
        if (found && !isFirstTry) onLate();
        resolve(found);
      } catch (error) {
        if (isFirstTry) showError(asFailure(error).message);
        resolve(undefined);
        throw error;
      }
    });
  });
