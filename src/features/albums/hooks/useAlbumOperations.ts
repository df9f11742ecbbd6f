/** The album requests, bound to a group or an album. */
import { confirmDeleteAlbum, confirmDeleteImages } from '../components/albumMenus';
import { createAlbum, deleteAlbumInStore, fetchAlbumDetail, fetchAlbums, updateAlbum } from '../data/albums';

/**
 * It takes no group, unlike the other hooks here: fetchAlbums gets the group in each request.
 */
export const useFetchAlbums = () => ({ fetchAlbums });

export const useCreateAlbum = () => ({ createAlbum });

/**
 * The group is bound once and the album is named in each request, so one call of the hook serves
 * several albums of a group.
 */
export const useUpdateAlbum = (groupId: string) => ({
  updateAlbum: (request: { album_id: string; name: string }, goBackAfter = false) =>
    updateAlbum(groupId, request, goBackAfter),
});

export const useDeleteAlbum = (groupId: string, albumId: string) => ({
  deleteConfirm: (goBackAfter = false) => confirmDeleteAlbum(groupId, albumId, goBackAfter),
  // Both ids were bound by the hook, so it can be passed on as a callback without arguments.
  deleteAlbumInStore: () => deleteAlbumInStore(groupId, albumId),
});

export const useDeleteImageInAlbum = (groupId: string) => ({
  deleteConfirm: (request: { album_id: string; image_ids: string[] }, goBackAfter = false) =>
    confirmDeleteImages(groupId, request, goBackAfter),
});

/**
 * onNotFound is fixed by the screen that calls the hook, while the loader and going back are
 * chosen for each request.
 */
export const useFetchAlbumDetail = (groupId: string, onNotFound?: (isGone: true) => void) => ({
  fetchAlbumDetail: (request: { album_id: string }, showLoader = false, goBackAfter = false) =>
    fetchAlbumDetail(groupId, request, { showLoader, goBackAfter, onNotFound }),
});
