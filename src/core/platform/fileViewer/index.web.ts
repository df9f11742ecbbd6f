import { downloads } from '../downloads';
import { files } from '../files';
import type { FileViewer } from './types';

/**
 * A tab that shows one of our files runs in the app's origin. So only types that can't contain scripts are opened,
 * never untrusted HTML or SVG.
 */
const SHOWN = /^(?:application\/pdf|text\/plain|image\/(?:png|jpeg|gif|webp|bmp)|(?:video|audio)\/[\w.-]+)$/;

export const fileViewer: FileViewer = {
  async open(uri) {
    const info = await files.info(uri);
    if (!info) throw new Error('There is no such file any more.');
    const tab = SHOWN.test(info.type) ? window.open(await files.viewableUri(uri), '_blank') : null;
    // Other types, and blocked pop-ups, fall back to a download.
    if (!tab) await downloads.handOut(uri, info.name);
  },
};
