import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSmWhite } from '@/core/ui/text/textVariants';
import { useUploadingAlbumsCount } from '../hooks/useUploadCounts';
import { ProgressBar } from './ProgressBar';

interface UploadAlbumProcessingProps {
  groupId?: string;
  albumId?: string;
  children?: ReactNode;
}

/** Covers an album's tile with the progress of its uploads. Shows its children while there are none. */
export function UploadAlbumProcessing({ groupId, albumId, children }: UploadAlbumProcessingProps) {
  const { totalFiles, totalFilesUploading } = useUploadingAlbumsCount(groupId, albumId);
  if (totalFiles < 1) return children;
  return (
    <View style={styles.cover}>
      <MyTextSmWhite>{`${totalFilesUploading}/${totalFiles}`}</MyTextSmWhite>
      <ProgressBar height={8} progress={totalFilesUploading / totalFiles} />
    </View>
  );
}

const styles = StyleSheet.create({
  cover: {
    ...globalStyles.absoluteFill,
    justifyContent: 'flex-end',
    gap: Spacing.xxs,
    padding: Spacing.xs,
    backgroundColor: 'rgba(0,0,0,0.3)',
    pointerEvents: 'none',
  },
});
