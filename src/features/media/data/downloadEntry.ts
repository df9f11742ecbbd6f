/*
 * Saves a previewed photo or video, either at once or after a choice in an action sheet. The sheet
 * opens only for a record with a watermarked copy, and both ways end in the same helper, which
 * reports failures.
 */
import i18n from '@/core/i18n/i18n';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { saveFileAskPermission } from '@/core/utils/actions/saveFiles';
import { showError } from '@/core/utils/feedback';
import { describeFileFailure } from '@/core/utils/files/describeFileFailure';
import { getOriginMediaDownloadUrl, getWatermarkMediaDownloadUrl, hasWatermark } from '@/core/utils/files/mediaRecords';
import { getFileName } from '@/core/utils/files/paths';
import { recordOf, type PreviewEntry } from '../functions/previewEntry';

/**
 * Callers don't wait for the result, so a failure has to be caught and shown here or it would be
 * an unhandled rejection.
 */
const save = (url: string, name?: string | null) =>
  void saveFileAskPermission(url, undefined, name).catch(error => showError(describeFileFailure(error)));

/** Saves a photo or video into the gallery. A map post's photo can also be saved with its place and date. */
export function downloadEntry(entry: PreviewEntry) {
  const record = recordOf(entry);
  const saveOriginal = () => save(getOriginMediaDownloadUrl(entry), record.origin_name);
  if (!hasWatermark(record)) return saveOriginal();
  const watermarked = getWatermarkMediaDownloadUrl(record);
  openActionSheet({
    title: i18n.t('title_map_post_download_option'),
    datas: [
      { id: 'ORIGIN', name: i18n.t('title_map_post_download_origin_image') },
      { id: 'HAS_WATERMARK', name: i18n.t('title_map_post_download_watermark_image') },
    ],
    // The watermarked copy is named after its own address, such as w.png, since `origin_name`
    // belongs to the original.
    onPress: row => (row?.id === 'ORIGIN' ? saveOriginal() : save(watermarked, getFileName(watermarked))),
  });
}
