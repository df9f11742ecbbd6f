/*
 * Draws a row with a business's avatar, its name and one of its areas. The business carries only
 * the types of its areas, so the name to show is looked up in the categories of the store.
 */
import Store from 'lucide-react-native/icons/store';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import type { MapPostBusiness } from '@/core/network/answers/map';
import { useAppSelector } from '@/core/store/store';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { LineSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { MyNameComponent } from '@/features/shops/storefront/components/businessParts';

interface MapBusinessHeaderProps {
  business?: MapPostBusiness | null;
  style?: StyleProp<ViewStyle>;
}

/** The business to which photos are added. */
export function MapBusinessHeader({ business, style }: MapBusinessHeaderProps) {
  const { color } = useTheme();
  const categories = useAppSelector(state => state.business.businessCategories);
  // Stands below the hooks, since React needs them called in the same order on each render.
  if (!business) return null;
  // Goes by the order of the store, not of the business: categories [a, b] and areas [b, a] give
  // a. Without a match the line under the name is left out.
  const area = categories.find(({ type }) => business.business_areas?.includes(type));
  return (
    <View style={[styles.row, { borderColor: color.interface[30] }, style]}>
      <MyAvatar
        size={normalize(46)}
        source={getThumbnailUrl(business.avatar)}
        defaultAvatar={<Store color="#858585" />}
        defaultAvatarSize={normalize(23)}
      />
      <View style={styles.text}>
        <MyNameComponent name={business.name} />
        {area?.name && <MyTextXsGray autolink={false}>{area.name}</MyTextXsGray>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    padding: Spacing.md,
    borderBottomWidth: LineSizes.xm,
  },
  text: { flex: 1, gap: Spacing.xxs },
});
