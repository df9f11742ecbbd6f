import Pencil from 'lucide-react-native/icons/pencil';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import type { ImageSource } from '@/core/ui/images/pictureSource';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface ProfileHeadProps {
  avatar: ImageSource;
  name: string;
  onPressAvatar?: () => void;
  /** Adds a pencil beside the name. */
  onEditName?: () => void;
  /** Below the name. */
  children?: ReactNode;
}

/** The picture above the name, on the plain profile pages. */
export function ProfileHead({ avatar, name, onPressAvatar, onEditName, children }: ProfileHeadProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={styles.head}>
      <MyTouchableOpacity aria-label={name} disabled={!onPressAvatar} onPress={onPressAvatar}>
        <MyAvatar source={avatar} size={normalize(100)} />
      </MyTouchableOpacity>
      <View style={styles.name}>
        <MyTextBold role="heading" autolink={false} numberOfLines={3} style={styles.text}>
          {name}
        </MyTextBold>
        {onEditName && (
          <MyIconButton
            aria-label={t('title_nick_name_config')}
            icon={<Pencil size={normalize(18)} color={color.interface[60]} />}
            onPress={onEditName}
          />
        )}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: Spacing.xs, paddingHorizontal: Spacing.xsl, paddingVertical: Spacing.lg },
  name: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, marginTop: Spacing.xxs },
  text: { flexShrink: 1, fontSize: FontSizes.xl, textAlign: 'center' },
});
