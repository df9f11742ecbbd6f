import { ScrollView, View } from 'react-native';
import { useUploadAlbums } from '../hooks/useAlbums';
import { PendingAlbumUploadItem } from './PendingAlbumUploadItem';

interface PendingAlbumUploadProps {
  groupId: string;
  albumId: string;
  /** Off where it stands inside another list. */
  scrollEnabled?: boolean;
}

/** An album's upload jobs. There are only ever a few, so all are mounted. */
export function PendingAlbumUploadComponent({ groupId, albumId, scrollEnabled = true }: PendingAlbumUploadProps) {
  const ids = useUploadAlbums(groupId, albumId);
  if (ids.length === 0) return null;
  const Frame = scrollEnabled ? ScrollView : View;
  return (
    <Frame>
      {ids.map(id => (
        <PendingAlbumUploadItem key={id} groupId={groupId} albumId={albumId} id={id} />
      ))}
    </Frame>
  );
}
