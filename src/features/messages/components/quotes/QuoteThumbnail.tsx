import { StyleSheet } from 'react-native';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize } from '@/core/ui/sizes';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';

export const QuoteThumbnail = ({ url }: { url: string }) => (
  <MyImage source={getThumbnailUrl(url)} childrenError={<ErrorImageDefault />} containerStyle={styles.thumbnail} />
);

const styles = StyleSheet.create({
  thumbnail: { width: normalize(32), height: normalize(32), borderRadius: normalize(5), overflow: 'hidden' },
});
