/*
 * Draws one search hit in the look that fits its kind. A business card goes to its own component,
 * while businesses and places share a row with a picture on the left and text beside it. The kind
 * is read from the fields of the suggestion through the guards in nearbySuggestions, and a press
 * is left to the parent in each case.
 */
import MapPin from 'lucide-react-native/icons/map-pin';
import Store from 'lucide-react-native/icons/store';
import { StyleSheet, View } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { BusinessCardNearByItem } from '@/features/nearby/components/BusinessCardNearByItem';
import { isBusiness, isCard, type Suggestion } from '../functions/nearbySuggestions';

/**
 * Shared by the avatar and the pin's box, so the texts of both kinds start at the same distance
 * from the edge.
 */
const PICTURE = normalize(32);

/** One thing that the search on the map has found: a business, a place or a business card. */
export function SuggestionRow({ suggestion, onPress }: { suggestion: Suggestion; onPress: () => void }) {
  const { color } = useTheme();
  // Once cards have left here, only businesses and places remain for the code below.
  if (isCard(suggestion)) return <BusinessCardNearByItem item={suggestion} onPressed={onPress} />;
  // Also narrows the type: where it is true name, avatar and address can be read, where it is
  // false description can.
  const isShop = isBusiness(suggestion);
  // A place has only its description and may use two lines; a business has one line for the name
  // and one for the address, if there is any.
  return (
    <MyTouchableOpacity accessibilityRole="button" style={[styles.row, { borderColor: color.line }]} onPress={onPress}>
      {isShop ? (
        <MyAvatar
          size={PICTURE}
          source={getThumbnailUrl(suggestion.avatar)}
          defaultAvatar={<Store color="#858585" />}
          defaultAvatarSize={normalize(18)}
        />
      ) : (
        <View style={styles.place}>
          <MapPin size={normalize(20)} color={color.interface[80]} />
        </View>
      )}
      <View style={styles.text}>
        <MyTextSm autolink={false} numberOfLines={isShop ? 1 : 2}>
          {isShop ? suggestion.name : suggestion.description}
        </MyTextSm>
        {isShop && !!suggestion.address?.full_address && (
          <MyTextXsGray autolink={false} numberOfLines={1}>
            {suggestion.address.full_address}
          </MyTextXsGray>
        )}
      </View>
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: normalize(56),
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  place: { ...globalStyles.center, width: PICTURE, height: PICTURE },
  text: { flex: 1 },
});
