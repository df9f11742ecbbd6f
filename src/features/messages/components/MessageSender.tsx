import Bot from 'lucide-react-native/icons/bot';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { UserModel } from '@/core/storage/tables/profiles';
import { MyPressable } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { useChatStatic } from '@/features/chat/hooks/useChatContext';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { AVATAR_SIZE } from './rowLayout';

export function BotAvatar({ width = AVATAR_SIZE, height = AVATAR_SIZE }: { width?: number; height?: number }) {
  const { color } = useTheme();
  return (
    <View style={[globalStyles.center, { width, height, backgroundColor: color.primary }]}>
      <Bot size={width * 0.65} color={color.primaryContrast} />
    </View>
  );
}

interface MessageAvatarProps extends Pick<ComponentProps<typeof MyAvatar>, 'defaultAvatar' | 'size'> {
  member: UserModel | undefined;
}

export function MessageAvatar({ member, defaultAvatar, size = AVATAR_SIZE }: MessageAvatarProps) {
  const { openProfile } = useChatStatic();
  const { t } = useTranslation();
  const avatar = <MyAvatar source={getImageUrl(member?.avatar)} size={size} defaultAvatar={defaultAvatar} />;
  // The support bot has no page.
  if (!member) return <View style={styles.own}>{avatar}</View>;
  return (
    <MyPressable
      aria-label={t('label_message_sender').format(getUserDisplayName(member))}
      onPress={() => openProfile(member.id)}
      style={styles.own}
    >
      {avatar}
    </MyPressable>
  );
}

export function MessageName({ member }: { member: UserModel | undefined }) {
  const { openProfile } = useChatStatic();
  const { color } = useTheme();
  // The keyboard stops at the avatar, which does the same.
  return (
    <MyPressable tabIndex={-1} onPress={() => openProfile(member?.id)} style={[styles.own, styles.name]}>
      <MyTextMediumSm autolink={false} numberOfLines={1} style={{ color: color.primary }}>
        {getUserDisplayName(member)}
      </MyTextMediumSm>
    </MyPressable>
  );
}

const styles = StyleSheet.create({
  own: { alignSelf: 'flex-start' },
  name: { maxWidth: '100%', marginBottom: Spacing.xxxs },
});
