import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { CardOnMap, PersonOnMap } from '@/core/network/answers/nearby';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyList } from '@/core/ui/lists/MyList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { formatNumber } from '@/core/utils/number';
import type { PeoplePanelProps } from '@/features/map/components/panels/InfoMarkerSelected';
import { CloseButton, MapCard } from '@/features/map/components/panels/MapCard';
import { ViewMore } from '@/features/map/components/ViewMore';
import { getArrangeMarkersIntoGrid } from '@/features/map/functions/markerGrid';
import { useMapDataListSelected } from '@/features/map/hooks/useMapMarkersInfo';
import { BusinessCardNearByItem } from './BusinessCardNearByItem';
import { MemberNearMeItemComponent } from './MemberNearMeItemComponent';

const FIRST_ROWS = 5;
const ROW_HEIGHT = normalize(71);

type Found = PersonOnMap | CardOnMap;
const isPerson = (found: Found): found is PersonOnMap => !('business_card_id' in found);

/** The people and business cards of a tapped cluster. */
export function ProfileMapGroupList({ displayType, onHidden }: PeoplePanelProps) {
  const { t } = useTranslation();
  const [showsAll, setShowsAll] = useState(false);
  const { radomPosList, sortList, otherList, posList } = useMapDataListSelected(displayType);
  // This map has nothing else.
  const all = getArrangeMarkersIntoGrid(radomPosList, sortList, otherList, posList) as Found[];
  const shown = showsAll ? all : all.slice(0, FIRST_ROWS);
  const remaining = all.length - shown.length;
  return (
    <MapCard>
      <View style={styles.header}>
        <MyTextBold autolink={false} numberOfLines={1} style={globalStyles.fill}>
          {t('title_business_card_total_count').format(formatNumber(all.length))}
        </MyTextBold>
        <CloseButton onPress={onHidden} />
      </View>
      <View style={{ flexShrink: 1, height: all.length > FIRST_ROWS ? normalize(360) : all.length * ROW_HEIGHT }}>
        <MyList
          data={shown}
          keyExtractor={({ id }) => id}
          ItemSeparatorComponent={MyDivider}
          renderItem={({ item }) =>
            isPerson(item) ? (
              <MemberNearMeItemComponent userId={item.id} distance={item.distance} found={item.user} />
            ) : (
              <BusinessCardNearByItem item={item} />
            )
          }
          ListFooterComponent={
            remaining > 0 ? (
              <ViewMore
                title={t('btn_image_view_more').format(formatNumber(remaining))}
                onPress={() => setShowsAll(true)}
              />
            ) : undefined
          }
        />
      </View>
    </MapCard>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
  },
});
