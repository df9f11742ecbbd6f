// The largest album upload in a browser's storage. Runs in the workshop's page.
import { files } from '@/core/platform/files';
import { freshAddress } from '@/core/platform/files/freshAddress';
import { UploadAlbumModel } from '@/features/albums/functions/uploadAlbumModel';
import { getChatStore } from '@/features/chat/data/store/chatStore';
import { selectUploadAlbums } from '@/features/chat/data/store/chatStoreState';

const [GROUP, ALBUM] = ['group', 'album'];

/** Stores a job of picked photos. Returns the milliseconds that this took, and those for saving one uploaded file. */
export function storeUploadJob(count: number) {
  const picked = Array.from({ length: count }, (_, i) => {
    const name = `IMG_20240305_${100_000 + i}.jpg`;
    const uri = freshAddress(`${files.documentFolder}/picked`, name);
    return { uri, name, type: 'image/jpeg', size: 3_456_789, width: 4000, height: 3000 };
  });
  const job = UploadAlbumModel.generateAlbumUpload(GROUP, ALBUM, 'Holidays', picked);
  const begun = performance.now();
  getChatStore().createOrUpdateUploadAlbums(GROUP, [job]);
  const stored = performance.now();
  getChatStore().replaceUploadFile(job, count / 2, { url: 'uploaded.jpg' });
  return { whole: stored - begun, oneFile: performance.now() - stored };
}

/** The addresses of the stored job's files. */
export const readUploadJob = () =>
  Object.values(selectUploadAlbums(getChatStore(), GROUP, ALBUM) ?? {}).flatMap(job =>
    job.files?.map(({ url }) => url),
  );
