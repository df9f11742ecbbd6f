/*
 * Draws an avatar with two separate actions: the picture calls `onView` and the button in its
 * corner calls `onEdit`. What either does is up to the owner, and no state is kept here. In
 * `ChangeAvatarComponent`, by contrast, the whole picture starts the picking.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXxs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface EditableAvatarProps {
  /**
   * Not optional: an owner without a picture has to pass `undefined` explicitly, so it can't be
   * forgotten.
   */
  source: string | undefined;
  onView: () => void;
  onEdit: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A picture that opens in the previewer, with a button to replace it. */
export function EditableAvatar({ source, onView, onEdit, style }: EditableAvatarProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The two touchables are siblings, so a tap on the button doesn't also open the picture. The
  // button comes second because later siblings are drawn on top and take the touch where the two
  // overlap.
  return (
    <View style={[styles.holder, style]}>
      <MyTouchableOpacity aria-label={t('label_profile_view_picture')} onPress={onView}>
        <MyAvatar source={source} size={normalize(80)} />
      </MyTouchableOpacity>
      <MyTouchableOpacity
        hitSlop={hitSlop}
        onPress={onEdit}
        style={[styles.edit, { backgroundColor: color.primary, borderColor: color.background.primary }]}
      >
        <Pencil size={normalize(10)} color={color.primaryContrast} />
        <MyTextMediumXxs style={{ color: color.primaryContrast }}>{t('title_create_open_chat_edit')}</MyTextMediumXxs>
      </MyTouchableOpacity>
    </View>
  );
}

/**
 * The holder's padding is equal on both sides, which keeps the avatar in the middle. `edit` has a
 * fixed height but no width, so it grows with the translated word, and its radius of half the
 * height keeps the ends round.
 */
const styles = StyleSheet.create({
  // Android takes no touches outside a view's parent, so the holder leaves room for the button.
  holder: { alignSelf: 'center', paddingHorizontal: Spacing.xl, paddingBottom: Spacing.xls },
  edit: {
    position: 'absolute',
    end: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxxs,
    height: normalize(24),
    paddingHorizontal: Spacing.xs,
    borderWidth: 2,
    borderRadius: normalize(12),
  },
});
