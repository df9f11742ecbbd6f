/*
 * Renders one business as a pressable row: avatar on the left, then the name with an optional
 * category chip above a line of rating and address. It keeps no state and fetches nothing, so what
 * is shown follows from the props.
 */
import Store from 'lucide-react-native/icons/store';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import type { BusinessModel } from '@/core/network/answers/business';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { AddressText } from '@/core/ui/text/secondaryTexts';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { isEmpty } from '@/core/utils/values';
import { MyNameComponent } from './businessParts';
import { MyProductAddress, MyProductRate } from './productParts';

interface BusinessItemProps {
  /**
   * Just the fields the row reads, so an object smaller than a full business will do. An empty
   * `address` also drops the bullet and the distance, since `distance` is handed to the address
   * part.
   */
  item: Pick<BusinessModel, 'name' | 'avatar' | 'address'> & {
    reviews?: { avg_star?: number | null; total?: number | null } | null;
    /** In kilometres. */
    distance?: number | null;
  };
  /** Its category, as a chip. */
  area?: string;
  onPress?: () => void;
  /**
   * Applied after the row's own style and therefore able to override it.
   */
  style?: StyleProp<ViewStyle>;
}

/** A business as a row of a list. */
export const MyBusinessItem = ({ item, area, onPress, style }: BusinessItemProps) => (
  <MyTouchableOpacity onPress={onPress} style={[styles.row, style]}>
    <MyAvatar
      source={getPhotoUrl(item.avatar)}
      size={normalize(40)}
      defaultAvatar={<Store color="#858585" />}
      defaultAvatarSize={normalize(20)}
    />
    <View style={styles.texts}>
      <MyNameComponent name={item.name} label={area} />
      <View style={styles.facts}>
        <MyProductRate reviews={item.reviews} />
        {!isEmpty(item.address) && (
          <>
            <AddressText> • </AddressText>
            <MyProductAddress address={item.address} distance={item.distance} style={styles.address} />
          </>
        )}
      </View>
    </View>
  </MyTouchableOpacity>
);

/**
 * `texts` takes the width the avatar leaves, and `address` takes what the rating leaves. Without
 * these a long address would have no bounded width to fit into.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  texts: { flex: 1, gap: Spacing.xxs },
  facts: { flexDirection: 'row', alignItems: 'center' },
  address: { flex: 1 },
});
