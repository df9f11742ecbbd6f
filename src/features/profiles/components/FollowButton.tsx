import UserRoundCheck from 'lucide-react-native/icons/user-round-check';
import UserRoundPlus from 'lucide-react-native/icons/user-round-plus';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

export function FollowButton({ isFollowing, onPress }: { isFollowing: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const tint = isFollowing ? color.text[80] : color.primaryContrast;
  const Icon = isFollowing ? UserRoundCheck : UserRoundPlus;
  const look = isFollowing
    ? { backgroundColor: color.interface[0], borderColor: color.interface[40] }
    : { backgroundColor: color.primary, borderColor: color.primary };
  return (
    <MyTouchableOpacity hitSlop={hitSlop} style={[styles.button, look]} onPress={onPress}>
      <Icon size={normalize(16)} color={tint} />
      <MyTextMediumXs numberOfLines={1} style={{ color: tint }}>
        {t(isFollowing ? 'btn_member_profile_following' : 'btn_member_profile_follow')}
      </MyTextMediumXs>
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: {
    height: normalize(32),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderRadius: normalize(16),
  },
});
