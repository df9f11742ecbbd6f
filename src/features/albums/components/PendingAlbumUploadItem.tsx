/*
 * Connects one stored upload job to the PendingUpload view. The job supplies the picture, state
 * and total, the album supplies the title, and the controls act on that same job.
 */
import { StyleSheet } from 'react-native';
import { Spacing } from '@/core/ui/sizes';
import { MessageState } from '@/features/chat/constants/messageTypes';
import { submitUploadAlbums } from '@/features/chat/data/albums/uploadAlbums';
import { FileStore } from '@/features/chat/data/sending/fileStore';
import { removeAlbumJob, stopAlbumJob } from '../data/albumJobs';
import { countUploaded } from '../functions/uploadAlbumModel';
import { useAlbum, useUploadAlbum } from '../hooks/useAlbums';
import { useUseUploadStatusStore } from '../hooks/useUploadCounts';
import { PendingUpload } from './PendingUpload';

interface PendingAlbumUploadItemProps {
  groupId: string;
  albumId: string;
  id: string;
  imageSize?: number;
}

/** One upload job of an album. */
export function PendingAlbumUploadItem({ groupId, albumId, id, imageSize }: PendingAlbumUploadItemProps) {
  const album = useAlbum(groupId, albumId);
  // Undefined once the job has left the store, and the row then disappears.
  const job = useUploadAlbum(groupId, albumId, id);
  // A second source for the progress, kept by job id; countUploaded combines it with the job
  // itself.
  const published = useUseUploadStatusStore(id);
  if (!job) return null;
  return (
    <PendingUpload
      title={album?.name}
      picture={job.files?.[0]?.url}
      imageSize={imageSize}
      isSending={job.state === MessageState.STATE_SENDING}
      done={countUploaded(job, published)}
      total={job.files?.length ?? 0}
      onStop={() => stopAlbumJob(job)}
      onResume={() => {
        // Its result isn't used, so the job is submitted again whatever it finds.
        FileStore.tellMissing(job.files);
        void submitUploadAlbums(job);
      }}
      onRemove={() => removeAlbumJob(job)}
      style={styles.row}
    />
  );
}

const styles = StyleSheet.create({ row: { paddingHorizontal: Spacing.md } });
