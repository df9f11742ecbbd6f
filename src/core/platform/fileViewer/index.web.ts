import { downloads } from '../downloads';
import { files } from '../files';
import type { FileViewer } from './types';

/**
 * A tab that shows one of our files counts as a page of the app. So only kinds that can hold no script are shown, and
 * never HTML or SVG from a stranger.
 */
const SHOWN = /^(?:application\/pdf|text\/plain|image\/(?:png|jpeg|gif|webp|bmp)|(?:video|audio)\/[\w.-]+)$/;

export const fileViewer: FileViewer = {
  async open(uri) {
    const info = await files.info(uri);
    if (!info) throw new Error('There is no such file any more.');
    const tab = SHOWN.test(info.type) ? window.open(await files.viewableUri(uri), '_blank') : null;
    // Anything else, and a tab that the browser has refused, becomes a download: the person opens it from there.
    if (!tab) await downloads.handOut(uri, info.name);
  },
};
