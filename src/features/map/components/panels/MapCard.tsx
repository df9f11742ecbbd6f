import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { MOBILE_WIDTH, normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface MapCardProps {
  children: ReactNode;
  /** Keeps its content for later. */
  isHidden?: boolean;
}

/** The frame of a panel, which floats over the bottom of the map. */
export function MapCard({ children, isHidden }: MapCardProps) {
  const { color } = useTheme();
  return (
    <View pointerEvents="box-none" style={[styles.place, isHidden && styles.hidden]}>
      <View style={[styles.card, { backgroundColor: color.background.primary }]}>{children}</View>
    </View>
  );
}

interface CardButtonProps {
  label: string;
  Icon: typeof X;
  onPress: () => void;
}

export function CardButton({ label, Icon, onPress }: CardButtonProps) {
  const { color } = useTheme();
  return (
    <MyIconButton
      aria-label={label}
      icon={<Icon size={normalize(18)} color={color.text[80]} />}
      onPress={() => onPress()}
      style={[styles.button, { backgroundColor: color.interface[20] }]}
    />
  );
}

export function CloseButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  return <CardButton label={t('btn_qr_code_popup_close')} Icon={X} onPress={onPress} />;
}

const styles = StyleSheet.create({
  // Above what else floats over the map.
  place: { ...globalStyles.absoluteFill, zIndex: 2, justifyContent: 'flex-end', alignItems: 'center' },
  hidden: { display: 'none' },
  card: {
    width: '95%',
    maxWidth: MOBILE_WIDTH * 0.95,
    // Its close button must stay on the screen, and clear of the tab's own buttons.
    maxHeight: '80%',
    marginBottom: Spacing.sm,
    borderRadius: normalize(16),
    overflow: 'hidden',
    boxShadow: '0px 4px 20px rgba(10, 10, 10, 0.18)',
  },
  button: {
    ...globalStyles.center,
    width: normalize(32),
    height: normalize(32),
    borderRadius: normalize(16),
  },
});
