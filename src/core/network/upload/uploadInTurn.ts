import { personal } from '@/core/storage/personal';
import { latest } from '@/core/utils/generation';
import { RequestFailure } from '../failure';
import { localAddress, type UploadFile } from './vocabulary';

/** What has arrived of lists that another file has failed in. */
const arrived = personal(new Map<string, unknown>());

/**
 * Uploads files one after the other: on a slow line, all at once would take so long that each is given up. Rejects with
 * the first failure, and the next call for the same owner sends only what is missing. No owner gets another one's
 * uploads, because a server may delete a file with the first thing that it belongs to.
 */
export async function uploadInTurn<File extends UploadFile, Stored>(
  owner: string,
  files: readonly File[],
  upload: (file: File) => Promise<Stored>,
): Promise<Stored[]> {
  const isWanted = latest();
  const keys = files.map(file => JSON.stringify([owner, localAddress(file), file.name || file.origin_name, file.size]));
  const stored: Stored[] = [];
  try {
    for (const [place, file] of files.entries()) {
      const known = arrived.get(keys[place]!) as Stored | undefined;
      arrived.delete(keys[place]!);
      stored.push(known ?? (await upload(file)));
      // After a sign-out, the next file would be sent as the next user.
      if (!isWanted()) throw new RequestFailure('cancelled');
    }
    return stored;
  } catch (error) {
    if (isWanted()) stored.forEach((record, place) => arrived.set(keys[place]!, record));
    throw error;
  }
}
