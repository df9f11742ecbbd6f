import { isRefusal, RequestFailure } from '@/core/network/failure';
import { mayPass } from '@/core/network/keepTrying';
import { personal } from '@/core/storage/personal';
import { latest } from '@/core/utils/generation';

interface NewSecret {
  /** The new password or PIN, as a digest. */
  secret: string;
  send: () => Promise<unknown>;
  /** Rejects if the new secret isn't in force. */
  check: () => Promise<unknown>;
}

/** The digests that were sent with an unknown outcome. Kept in memory only. */
const unsettled = personal(new Set<string>());

const isLost = (error: unknown) => mayPass(error) && (error as RequestFailure).reason !== 'offline';

/**
 * Sets a password or PIN, and finds out whether it is in force when the response gets lost. The request is then sent
 * again, which does no harm. If that is refused, the first one may have got through, and the old secret or code that came
 * with it is no longer good. Only then is the new secret checked: a check counts as a wrong try if it isn't in force, and
 * too many of them would lock the person out.
 */
export async function setSecret({ secret, send, check }: NewSecret): Promise<void> {
  const isWanted = latest();

  const attempt = async () => {
    try {
      await send();
    } catch (refusal) {
      if (!isRefusal(refusal) && isWanted()) unsettled.add(secret);
      if (!isRefusal(refusal) || !unsettled.has(secret)) throw refusal;
      await check().catch(error => {
        if (!isRefusal(error)) throw error;
        unsettled.delete(secret);
        throw refusal;
      });
    }
    unsettled.delete(secret);
  };

  await attempt().catch(error => {
    if (!isWanted() || !isLost(error)) throw error;
    return attempt();
  });
}
