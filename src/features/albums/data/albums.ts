/** The requests about a group's albums. Each shows its own failure, and resolves to whether it succeeded. */
import i18n from '@/core/i18n/i18n';
import { goBack } from '@/core/navigation/navigation';
import { createOnce } from '@/core/network/createOnce';
import { unlessGone } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { hasGaps } from '@/core/network/shapes';
import { isMe } from '@/core/storage/signInKeys';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showSuccess } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { getChatStore } from '@/features/chat/data/store/chatStore';
import { selectAlbums, type StoredAlbum } from '@/features/chat/data/store/chatStoreState';
import { fetchQuietly } from '@/features/posts/data/fetchQuietly';
import { removeAlbumJobs } from './albumJobs';

type InAlbum = { album_id: string };

const storedAlbums = (groupId: string) => selectAlbums(getChatStore(), groupId) ?? {};

async function thenGoBack(goBackAfter: boolean, request: Promise<boolean>) {
  const isDone = await request;
  if (isDone && goBackAfter) goBack();
  return isDone;
}

/** Removes an album from this device, with its uploads. */
export async function deleteAlbumInStore(groupId: string, albumId: string) {
  const removal = removeAlbumJobs(groupId, albumId);
  getChatStore().deleteAlbum(groupId, albumId);
  await removal;
}

/**
 * Replaces the stored albums by the server's list. What this device has created, changed or deleted since `before` was
 * read is newer than the list, and stays.
 */
async function storeAlbumList(
  groupId: string,
  listed: readonly StoredAlbum[],
  before: Record<string, StoredAlbum>,
  known: string[],
) {
  const now = storedAlbums(groupId);
  const isListed = new Set(listed.map(({ id }) => id));
  const isNewer = (id: string) => now[id] !== before[id];
  const kept = Object.values(now).filter(({ id }) => !isListed.has(id) && (isNewer(id) || hasGaps(listed)));
  const withOwnChanges = (album: StoredAlbum) => (isNewer(album.id) ? { ...album, ...now[album.id] } : album);
  const current = listed.filter(({ id }) => now[id] || !before[id]).map(withOwnChanges);
  getChatStore().createOrUpdateAlbums(groupId, [...current, ...kept], true);

  // An album that is gone can't receive its uploads.
  const gone = hasGaps(listed) ? [] : known.filter(id => !storedAlbums(groupId)[id]);
  await Promise.all(gone.map(id => deleteAlbumInStore(groupId, id)));
}

export function fetchAlbums({ group_id }: { group_id: string }, goBackAfter = false, showLoader = true) {
  const isNewest = latest(`albums of ${group_id}`);
  const before = storedAlbums(group_id);
  const known = Object.keys({ ...before, ...getChatStore().uploadAlbums.byGroupId[group_id] });
  const request = (showLoader ? underOverlay : fetchQuietly)(
    () => chatApi.getAlbums({ group_id }),
    ({ album_list }) => album_list && isNewest() && storeAlbumList(group_id, album_list, before, known),
  );
  return thenGoBack(goBackAfter, request);
}

export function createAlbum(
  request: { group_id: string; name: string },
  goBackAfter = false,
  onCreated?: (id: string) => void,
) {
  const { group_id, name } = request;
  const create = () =>
    createOnce({
      what: `album in ${group_id}: ${name}`,
      readKnown: () => Object.keys(storedAlbums(group_id)),
      create: () => chatApi.createAlbum(request),
      async find(isNew) {
        const { album_list } = await chatApi.getAlbums({ group_id });
        const album = album_list?.find(each => isNew(each) && isMe(each.owner) && each.name?.trim() === name.trim());
        return album && { album };
      },
    });
  const creation = underOverlay(create, ({ album }) => {
    onCreated?.(album.id);
    getChatStore().createOrUpdateAlbums(group_id, [{ ...album, group_id }]);
    showSuccess(i18n.t('msg_create_album_success'));
  });
  return thenGoBack(goBackAfter, creation);
}

export function updateAlbum(groupId: string, request: InAlbum & { name: string }, goBackAfter = false) {
  const update = underOverlay(
    () => chatApi.updateAlbum(request),
    ({ album }) => getChatStore().createOrUpdateAlbums(groupId, [{ ...album, group_id: groupId }]),
  );
  return thenGoBack(goBackAfter, update);
}

export function deleteAlbum(groupId: string, albumId: string, goBackAfter = false) {
  const deletion = underOverlay(
    () => unlessGone(chatApi.deleteAlbum({ album_id: albumId })),
    () => deleteAlbumInStore(groupId, albumId),
  );
  return thenGoBack(goBackAfter, deletion);
}

export function deleteImagesInAlbum(groupId: string, request: InAlbum & { image_ids: string[] }, goBackAfter = false) {
  const deletion = underOverlay(
    () => chatApi.deleteImagesInAlbum(request),
    () => getChatStore().deleteImagesInAlbum(groupId, request.album_id, request.image_ids),
  );
  return thenGoBack(goBackAfter, deletion);
}

interface DetailOptions {
  showLoader?: boolean;
  goBackAfter?: boolean;
  onNotFound?: (isGone: true) => void;
}

/** Fetches one album's pictures. That it is gone is an answer, too: there are none. */
export function fetchAlbumDetail(
  groupId: string,
  { album_id }: InAlbum,
  { showLoader = false, goBackAfter = false, onNotFound }: DetailOptions = {},
): Promise<boolean> {
  const isNewest = latest(`pictures of album ${album_id}`);
  const before = storedAlbums(groupId)[album_id];

  const ask = () => unlessGone(chatApi.getImagesFromAlbum({ album_id }));
  const request = (showLoader ? underOverlay : fetchQuietly)(ask, answer => {
    const now = storedAlbums(groupId)[album_id];
    if (!isNewest()) return undefined;
    if (!answer) return onNotFound?.(true);
    if (before && !now) return undefined;
    const { images, name, avatar } = answer;
    // Pictures were added or deleted meanwhile, and this response may not know of it.
    if (before && now !== before) return fetchAlbumDetail(groupId, { album_id }, { onNotFound });
    // An equal list stays the same object, so that it is neither saved nor rendered again.
    const changed = JSON.stringify(images) === JSON.stringify(now?.images) ? {} : { images };
    const album = { group_id: groupId, id: album_id, name, avatar, ...changed };
    return getChatStore().createOrUpdateAlbums(groupId, [album]);
  });
  return thenGoBack(goBackAfter, request);
}
