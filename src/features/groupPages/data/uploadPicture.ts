import { brokenFailure } from '@/core/network/failure';
import { uploadApi } from '@/core/network/services/registry';
import { FileSource, type UploadFile } from '@/core/network/upload/vocabulary';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { getFileName } from '@/core/utils/files/paths';

/** A picked picture as it is uploaded: its cropped copy if there is one, under the picture's own name. */
export const asUpload = ({ cropUri, uri, name, type }: UploadFile): UploadFile => ({
  uri: cropUri || uri,
  name: name || getFileName(uri),
  type,
});

/** The photo address of the one picture that was uploaded. Throws if the response lists none. */
export function addressOfUpload([file]: readonly { url: string }[]): string {
  if (!file) throw brokenFailure('unreadable');
  return getPhotoUrl(file.url);
}

export const uploadPicture = async (picture: UploadFile) =>
  addressOfUpload(await uploadApi.uploadFiles([asUpload(picture)], FileSource.DEFAULT));
