/** Cropping, the video player, the chooser of documents, and sounds. */
import { randomUUID } from 'node:crypto';
import sharp, { type Sharp } from 'sharp';
import { APP_FOLDER } from '../android';
import type { Fake } from '../border';
import { SharedObject } from '../expoClasses';

interface Size {
  width: number;
  height: number;
}

export const media: Fake = app => {
  const { android } = app;

  /** Like Android, it refuses an area that reaches beyond the picture. */
  function manipulate(source: string) {
    const picture: Sharp = sharp(android.pathOf(source)).autoOrient();
    return {
      crop({ originX, originY, width, height }: Size & { originX: number; originY: number }) {
        picture.extract({ left: originX, top: originY, width, height });
      },
      resize: ({ width, height }: Size) => void picture.resize(width, height, { fit: 'fill' }),
      renderAsync: () => app.deliver(render(picture)),
      release() {},
    };
  }

  async function render(picture: Sharp) {
    const { width, height } = (await picture.clone().toBuffer({ resolveWithObject: true })).info;
    const save = async ({ format }: { format: 'jpeg' | 'png' }) => {
      const uri = `${APP_FOLDER}/cache/${randomUUID()}.${format}`;
      await picture.toFormat(format).toFile(android.pathOf(uri));
      return { uri, width, height };
    };
    return {
      width,
      height,
      saveAsync: (options: Parameters<typeof save>[0]) => app.deliver(save(options)),
      release() {},
    };
  }

  class VideoPlayer extends SharedObject {
    readonly __expo_shared_object_id__ = 1;
    readonly status = 'readyToPlay';
    replace() {}
    async replaceAsync() {}
    play() {
      app.later(() => this.emit('playingChange', { isPlaying: true }));
    }
    pause() {
      app.later(() => this.emit('playingChange', { isPlaying: false }));
    }
  }

  return {
    expo: {
      ExpoImageManipulator: { manipulate },
      ExpoVideo: { VideoPlayer, VideoThumbnail: class extends SharedObject {}, ViewPrototypes: {} },
      ExpoDocumentPicker: {},
      ExpoAudio: {},
    },
    views: { ViewManagerAdapter_ExpoVideo_TextureVideoView: { props: ['player', 'accessibilityLabel'] } },
  };
};
