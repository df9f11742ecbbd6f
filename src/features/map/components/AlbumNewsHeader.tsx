import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { normalize, Spacing } from '@/core/ui/sizes';
import type { MapPostSortType } from '../constants/posts';
import { createMapAlbum } from '../data/createMapAlbum';
import { HeartBeatButton } from './HeartBeatButton';
import { MapSortView } from './MapSortView';

interface AlbumNewsHeaderProps {
  sort?: MapPostSortType;
  onSorted?: (sort: MapPostSortType) => void;
  style?: StyleProp<ViewStyle>;
  height?: number;
  canShowAdd?: boolean;
  canShowSort?: boolean;
}

/** The buttons above a list of posts: how it is sorted, and a new post. */
export function AlbumNewsHeader(props: AlbumNewsHeaderProps) {
  const { sort, onSorted, style, height = normalize(40), canShowAdd = false, canShowSort = true } = props;
  const { t } = useTranslation();
  return (
    <View style={[styles.row, { height }, style]}>
      {canShowSort && <MapSortView sort={sort} onSorted={onSorted} />}
      {canShowAdd && (
        <HeartBeatButton size={height} aria-label={t('title_create_album_news')} onPress={() => createMapAlbum({})} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: Spacing.xs },
});
