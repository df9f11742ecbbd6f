import type { PlannerItem } from '@/core/network/answers/planner';
import { brokenFailure, reasonOf } from '@/core/network/failure';
import type { PlannerSaveRequest } from '@/core/network/services/plannerRequests';
import { hasGaps } from '@/core/network/shapes';
import { handleUpdateMediaFile, uploadFile } from '@/core/network/upload/mergeUploads';
import { isStored } from '@/core/network/upload/storedFiles';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { preloadPictures } from '@/core/platform/cachedPicture/preload';
import { addYears, FORMAT_SERVER_DEFAULT } from '@/core/utils/dates';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { isRepeating } from '../functions/itemKind';
import type { ItemOutline } from '../functions/sameItem';
import { findCopy, isOwnEqual, type Attempt } from './attempts';
import { fetchWholeRange } from './syncRange';

/* The steps that saving and resending share. */

type Files = readonly UploadFile[] | null | undefined;

/** Puts the uploaded files into the request. Resolves to the failures: a list with one keeps its stored files only. */
export async function uploadNewFiles(request: PlannerSaveRequest, files: Files, images: Files): Promise<unknown[]> {
  const failures: unknown[] = [];
  const keepStored = (list: 'attachment_files' | 'images') => (error: unknown) => {
    console.debug('CheckPlanner: a file was not uploaded', reasonOf(error));
    request[list] = request[list].filter(isStored);
    failures.push(error);
  };
  await Promise.all([
    files?.length && uploadFile(files, request, 'attachment_files').catch(keepStored('attachment_files')),
    images?.length && handleUpdateMediaFile({ media: images, request }).catch(keepStored('images')),
  ]);
  return failures;
}

export const preloadItemPictures = ({ images }: PlannerItem) =>
  preloadPictures(
    (images ?? []).flatMap(({ url }) => [getImageUrl(url), getThumbnailUrl(url)].flatMap(address => address || [])),
  );

function fetchItemsFrom({ from_date }: ItemOutline, years: number) {
  const dayAfter = (count: number) => addYears(from_date || undefined, count).format(FORMAT_SERVER_DEFAULT);
  return fetchWholeRange({ from_date: dayAfter(0), to_date: dayAfter(years) });
}

/** The ids of the equal items that the server already has. */
export const fetchEqualIds = async (posted: ItemOutline) =>
  (await fetchItemsFrom(posted, 0)).filter(item => isOwnEqual(item, posted)).map(({ id }) => id);

/** Asks the server whether an attempt has arrived. A series is fetched with its first year, to replace the unsent one. */
export async function lookForCopy(attempt: Attempt): Promise<PlannerItem | undefined> {
  const items = await fetchItemsFrom(attempt.posted, isRepeating(attempt.posted) ? 1 : 0);
  const copy = findCopy(attempt, items);
  if (!copy && hasGaps(items)) throw brokenFailure('unreadable');
  return copy;
}
