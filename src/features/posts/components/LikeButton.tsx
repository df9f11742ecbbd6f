/*
 * Draws a heart-style toggle purely from its props: icon, colour and count follow `isLiked`,
 * `count` and `disabled`, and a press only calls `onPress`. The caller has to update the like and
 * the count for anything to change on screen.
 */
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { LikedIcon, NotLikedIcon } from './likeIcons';

/**
 * `count` may be a string, so a caller can pass a number it has already shortened. It is shown and
 * read out as given.
 */
interface LikeButtonProps {
  isLiked?: boolean | null;
  count: number | string;
  /** For a card in a list. */
  isSmall?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/** The like button with its count, which shows even at 0. */
export function LikeButton({ isLiked, count, isSmall, disabled, onPress }: LikeButtonProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const plain = color.text[isSmall ? 60 : 80];
  // The order matters: disabled comes first, so a liked but disabled button is grey while its icon
  // keeps the liked shape. `plain` is left for an enabled button that isn't liked.
  const tint = disabled ? color.text[40] : isLiked ? color.primary : plain;
  const Count = isSmall ? MyTextXs : MyTextSm;
  const Icon = isLiked ? LikedIcon : NotLikedIcon;
  return (
    <MyTouchableOpacity
      aria-label={`${t('label_app_like')} ${count}`}
      aria-pressed={!!isLiked}
      disabled={disabled}
      hitSlop={hitSlop}
      style={styles.button}
      onPress={() => onPress()}
    >
      <Icon size={normalize(isSmall ? 18 : 24)} color={tint} />
      <Count style={{ color: tint }}>{count}</Count>
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({ button: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs } });
