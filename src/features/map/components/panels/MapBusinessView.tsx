/*
 * Draws one business as a row with its avatar, name and address, and in the full form also its
 * category and stars. The exported component settles the case of a missing business first and
 * hands the rest to an inner row, which can then count on `info` being there. The inner row gets
 * its shop link from a hook and stays disabled for as long as that link is empty.
 */
import Store from 'lucide-react-native/icons/store';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import type { NearbyBusiness } from '@/core/network/answers/nearby';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { openShopLink } from '@/features/shoppingMall/data/shoppingMall';
import { useTovikShoppingMallLink } from '@/features/shoppingMall/hooks/useTovikShoppingMallLink';
import { getCorrectDefaultArea } from '@/features/shops/business/functions/categories';
import {
  MyBusinessAddress,
  MyBusinessBottomView,
  MyNameComponent,
} from '@/features/shops/storefront/components/businessParts';

interface MapBusinessViewProps {
  /**
   * Single fields may be missing as well, even the id. Null or undefined draws nothing at all.
   */
  info?: Partial<NearbyBusiness> | null;
  /** The categories to prefer for the sign. */
  businessArea?: readonly string[];
  /**
   * The avatar's size. The fallback sign gets half of it, so 40 gives a sign of 20.
   */
  iconSize?: number;
  /** Without stars and without the copy button. */
  isShortInfo?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Kept apart from the exported component because it calls a hook: the check for a missing business
 * can return early there without skipping a hook here.
 */
function BusinessRow(props: MapBusinessViewProps & { info: Partial<NearbyBusiness> }) {
  const { info, businessArea, iconSize = normalize(64), isShortInfo = false, style } = props;
  const { tovikLink } = useTovikShoppingMallLink(info.id);
  // One list serves both the label and the choice of its default area, so the two cannot disagree.
  const areas = info.business_areas ?? [];
  return (
    <MyTouchableOpacity disabled={!tovikLink} onPress={() => void openShopLink(tovikLink)} style={[styles.row, style]}>
      <MyAvatar
        size={iconSize}
        source={getThumbnailUrl(info.avatar)}
        defaultAvatar={<Store color="#858585" />}
        defaultAvatarSize={iconSize / 2}
      />
      <View style={styles.text}>
        <MyNameComponent name={info.name} />
        {!isShortInfo && (
          <MyBusinessBottomView
            address={info.address}
            businessAreas={areas}
            defaultArea={getCorrectDefaultArea(areas, businessArea)[0]}
            starNumber={info.reviews?.avg_star}
            fontSizeTitle={FontSizes.xs}
          />
        )}
        <MyBusinessAddress item={info} canCopy={!isShortInfo} />
      </View>
    </MyTouchableOpacity>
  );
}

/** A business as a row. A tap opens it in the shop, once the way there is known. */
export const MapBusinessView = ({ info, ...props }: MapBusinessViewProps) =>
  info ? <BusinessRow {...props} info={info} /> : null;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  text: { flex: 1, gap: Spacing.xxs },
});
