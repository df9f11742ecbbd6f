import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAuth } from '@/core/store/useAuth';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyVerticalDivider } from '@/core/ui/layout/dividers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { AlbumNewsHeader } from '@/features/map/components/AlbumNewsHeader';
import { MapSortView } from '@/features/map/components/MapSortView';
import { PendingMapPostComponent } from '@/features/map/components/PendingMapPostComponent';
import type { MapPostPrivacyType } from '@/features/map/constants/audiences';
import { MapPostSortType } from '@/features/map/constants/posts';
import { getDefaultFilter, sorted } from '../functions/defaultFilter';
import { AlbumPostListComponent } from './AlbumPostListComponent';
import { MapFilterComponent } from './MapFilterComponent';

/** The feed page of the map tab. The tab's switch lies over the start of its first row. */
export function AlbumPostTabComponent() {
  const { color } = useTheme();
  const { top } = useSafeAreaInsets();
  const isSignedIn = useAuth();
  const [sort, setSort] = useState<MapPostSortType>(MapPostSortType.CREATED_AT);
  const [state, setState] = useState({ isSignedIn, filter: getDefaultFilter(isSignedIn) });
  if (state.isSignedIn !== isSignedIn) setState({ isSignedIn, filter: getDefaultFilter(isSignedIn) });
  const { filter } = state;

  // An equal choice in another order must not fetch the feed again.
  const choose = (wanted: MapPostPrivacyType[]) =>
    setState(now => (String(sorted(wanted)) === String(now.filter) ? now : { ...now, filter: sorted(wanted) }));

  return (
    <View style={[globalStyles.fill, { paddingTop: top + Spacing.xs, backgroundColor: color.background.primary }]}>
      <AlbumNewsHeader canShowAdd canShowSort={false} style={styles.header} />
      <View style={styles.controls}>
        <MapSortView sort={sort} onSorted={setSort} style={styles.sort} />
        <MyVerticalDivider style={styles.divider} />
        <MapFilterComponent style={globalStyles.fill} contentContainerStyle={styles.chips} onFilterChanged={choose} />
      </View>
      <AlbumPostListComponent
        filterType={filter}
        sortType={sort}
        ListHeaderComponent={<PendingMapPostComponent postType={filter} scrollEnabled={false} />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: Spacing.md },
  controls: { flexDirection: 'row', alignItems: 'center', paddingVertical: Spacing.xs },
  sort: { marginStart: Spacing.md },
  divider: { height: normalize(20), marginHorizontal: Spacing.xs },
  chips: { paddingStart: 0 },
});
