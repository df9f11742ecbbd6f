/*
 * Draws one card of the tag carousel: the tag itself and the held quantity after an X. It keeps no
 * state, as the carousel's owner tells it whether it is the selected one. A missing sticker key is
 * passed to the tag as an empty string.
 */
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import type { HeldSticker } from '@/core/network/answers/wallet';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getInt } from '@/core/utils/values';
import { PostStickerTag } from '@/features/map/components/PostStickerTag';
import { PostStickerSize } from '@/features/map/constants/postStickerSize';

interface MyPostStickerItemProps {
  item: HeldSticker;
  isSelected: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A tag, with how many the person has. */
export function MyPostStickerItem({ item, isSelected, style }: MyPostStickerItemProps) {
  const { color } = useTheme();
  return (
    <View
      style={[
        styles.card,
        { backgroundColor: color.background.primary, borderColor: isSelected ? color.primary : color.interface[30] },
        isSelected && styles.selected,
        style,
      ]}
    >
      <View style={styles.tag}>
        <PostStickerTag stickerType={item.sticker.sticker_key ?? ''} stickerSize={PostStickerSize.MEDIUM} />
      </View>
      <MyTextBold style={{ fontSize: FontSizes.lg }}>{`X${getInt(item.quantity)}`}</MyTextBold>
    </View>
  );
}

/**
 * A selected card gets a border of 2 instead of 1, besides its primary colour. The selected style
 * has to follow the card style in the array, because the later borderWidth wins. The horizontal
 * margin keeps neighbouring cards apart in the ring.
 */
const styles = StyleSheet.create({
  card: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    marginHorizontal: Spacing.xxs,
    padding: Spacing.sm,
    borderWidth: normalize(1),
    borderRadius: RadiusSizes.md,
  },
  tag: { flexShrink: 1 },
  selected: { borderWidth: normalize(2) },
});
