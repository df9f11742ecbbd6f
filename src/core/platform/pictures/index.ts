import { Paths } from 'expo-file-system';
import { launchCameraAsync, launchImageLibraryAsync, type ImagePickerAsset } from 'expo-image-picker';
import { files } from '../files';
import { PICTURE_KINDS, type PickedPicture, type PictureKind, type Pictures } from './types';

const MEDIA_TYPES = { photo: 'images', video: 'videos' } as const;

/** The camera writes into this folder. The picker empties it again, unless it has been ended meanwhile. */
const cameraFolder = `${Paths.cache.uri.replace(/\/$/, '')}/ImagePicker`;

const locationOf = ({ exif }: ImagePickerAsset) => {
  const { GPSLatitude: latitude, GPSLongitude: longitude } = exif ?? {};
  return typeof latitude === 'number' && typeof longitude === 'number' ? { latitude, longitude } : undefined;
};

async function keep(asset: ImagePickerAsset): Promise<PickedPicture> {
  const name = asset.fileName || asset.uri.split('/').pop()!;
  const file = await files.keep(asset.uri, name, asset.mimeType);
  // Delete the picker's temporary copy.
  if (asset.uri.startsWith('file://')) await files.remove(asset.uri);
  // The picker reports milliseconds.
  const duration = (asset.duration ?? 0) / 1000;
  return { ...file, width: asset.width, height: asset.height, duration, location: locationOf(asset) };
}

async function capture(kind: PictureKind) {
  const { assets } = await launchCameraAsync({ mediaTypes: [MEDIA_TYPES[kind]], exif: true });
  return assets?.[0] && keep(assets[0]);
}

export const pictures: Pictures = {
  takePhoto: () => capture('photo'),
  takeVideo: () => capture('video'),
  async pick({ kinds = PICTURE_KINDS, limit = 1 } = {}) {
    const { assets } = await launchImageLibraryAsync({
      mediaTypes: kinds.map(kind => MEDIA_TYPES[kind]),
      allowsMultipleSelection: limit > 1,
      selectionLimit: limit,
      orderedSelection: true,
      exif: true,
    });
    return Promise.all((assets ?? []).slice(0, limit).map(keep));
  },
  /**
   * `getPendingResultAsync` wouldn't do: the picker notes what it waits for only when Android destroys the activity, and
   * to get memory quickly, Android ends the whole process without that.
   */
  async findUnclaimed() {
    const names = await files.list(cameraFolder);
    const found = await Promise.all(names.map(name => files.info(`${cameraFolder}/${name}`)));
    // If nothing was taken, the file is empty.
    return found.flatMap(file => (file?.size ? file : []));
  },
};
