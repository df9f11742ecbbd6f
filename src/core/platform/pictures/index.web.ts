/*
 * Takes or picks pictures through the browser's file chooser. Each chosen file goes through keep,
 * which joins the stored copy with its measures and GPS position.
 */
import { files } from '../files';
import { chooseFiles } from '../files/chooseFiles';
import { measure } from './measure';
import { readPhotoLocation } from './photoLocation';
import { PICTURE_KINDS, type PickedPicture, type PictureKind, type Pictures } from './types';

const ACCEPTED = { photo: 'image/*', video: 'video/*' };

async function keep(file: File): Promise<PickedPicture> {
  // The three don't depend on each other, so they run together. If one rejects, so does the whole
  // picture.
  const [kept, size, location] = await Promise.all([
    files.keep(file, file.name),
    measure(file),
    readPhotoLocation(file),
  ]);
  return { ...kept, ...size, location };
}

async function capture(kind: PictureKind) {
  const [file] = await chooseFiles({ accept: ACCEPTED[kind], capture: 'environment' });
  return file && keep(file);
}

export const pictures: Pictures = {
  takePhoto: () => capture('photo'),
  takeVideo: () => capture('video'),
  async pick({ kinds = PICTURE_KINDS, limit = 1 } = {}) {
    const chosen = await chooseFiles({ accept: kinds.map(kind => ACCEPTED[kind]).join(), multiple: limit > 1 });
    // The chooser is only told whether several files are allowed, not how many, so the limit is
    // applied here.
    return Promise.all(chosen.slice(0, limit).map(keep));
  },
  findUnclaimed: async () => [],
};
