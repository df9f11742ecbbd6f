import { ResponseCode } from '@/core/network/envelope';
import { isRefusal, RequestFailure } from '@/core/network/failure';
import { mayPass } from '@/core/network/keepTrying';
import { personal } from '@/core/storage/personal';
import { latest } from '@/core/utils/generation';

interface NewSecret<Answer> {
  /** The new password or PIN, as a digest. */
  secret: string;
  /** Rejects if the old secret, which `send` has to name, isn't right. */
  checkOld?: () => Promise<unknown>;
  send: () => Promise<Answer>;
  /** Rejects if the new secret isn't in force. */
  checkNew: () => Promise<Answer>;
}

/** The digests that were sent, until their outcome is known. Kept in memory only. */
const unsettled = personal(new Set<string>());

/** A forgotten password can be set once. After that, its temporary sign-in is no longer good. */
const isRefused = (error: unknown) =>
  isRefusal(error) || (error instanceof RequestFailure && error.code === ResponseCode.UNAUTHORIZED);

const isLost = (error: unknown) => mayPass(error) && (error as RequestFailure).reason !== 'offline';

/**
 * Sets a password or PIN, also that of a new account, and finds out whether it is in force when the response gets lost.
 * The request is then sent again, which does no harm. Browsers do so by themselves, and only the second response
 * arrives. If that is a refusal, the first request may have got through, and the old secret or code that came with it
 * is no longer good. Only then is the new secret checked: a check counts as a wrong try if it isn't in force, and too
 * many of them would lock the person out. So a mistyped old secret must be refused before anything is sent.
 */
export async function setSecret<Answer>({ secret, checkOld, send, checkNew }: NewSecret<Answer>): Promise<Answer> {
  const isWanted = latest();

  const attempt = async () => {
    try {
      await checkOld?.();
      if (!isWanted()) throw new RequestFailure('cancelled');
      unsettled.add(secret);
      return await send();
    } catch (refusal) {
      if (!isRefused(refusal) || !unsettled.has(secret)) throw refusal;
      return await checkNew().catch(error => {
        if (!isRefusal(error)) throw error;
        unsettled.delete(secret);
        throw refusal;
      });
    }
  };

  const answer = await attempt().catch(error => {
    if (!isWanted() || !isLost(error)) throw error;
    return attempt();
  });
  unsettled.delete(secret);
  return answer;
}
