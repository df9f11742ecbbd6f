import { ScrollView, StyleSheet, View } from 'react-native';
import { Spacing } from '@/core/ui/sizes';
import type { MapPostPrivacyType } from '../constants/audiences';
import { usePendingUploadPost } from '../hooks/usePendingUploadPost';
import { PendingMapPostItem } from './PendingMapPostItem';

interface PendingMapPostProps {
  /** The audiences that are shown. Unsent posts are the person's own. */
  postType: readonly MapPostPrivacyType[];
  /** Off where it stands inside another list. */
  scrollEnabled?: boolean;
  horizontal?: boolean;
}

interface PendingMapPostListProps extends Omit<PendingMapPostProps, 'postType'> {
  postIdList?: readonly string[];
}

/** There are only ever a few, so all are mounted. */
export function PendingMapPostList({ postIdList, scrollEnabled = true, horizontal }: PendingMapPostListProps) {
  if (!postIdList?.length) return null;
  const cards = postIdList.map(id => <PendingMapPostItem key={id} id={id} />);
  if (horizontal) {
    return (
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={[styles.list, styles.row]}>
        {cards}
      </ScrollView>
    );
  }
  const Frame = scrollEnabled ? ScrollView : View;
  return (
    <Frame style={styles.ground}>
      <View style={styles.list}>{cards}</View>
    </Frame>
  );
}

/** The posts that are being sent or have failed. */
export const PendingMapPostComponent = ({ postType, ...list }: PendingMapPostProps) => (
  <PendingMapPostList {...list} postIdList={usePendingUploadPost(postType)} />
);

const styles = StyleSheet.create({
  ground: { flexGrow: 0, backgroundColor: '#F8F8F8' },
  list: { gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  row: { flexDirection: 'row' },
});
