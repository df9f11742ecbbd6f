/*
 * Puts an icon in a tinted circle before a label that takes up the remaining width; it handles no
 * presses, so a caller that needs a button wraps it in one.
 */
import { StyleSheet, View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import type { ChatIconName } from '@/features/chat/constants/chatIconNames';

/** A label after an icon in a round badge. */
export function IconLine({ icon, label }: { icon: ChatIconName; label: string }) {
  const { color } = useTheme();
  return (
    <View style={styles.line}>
      <View style={[styles.badge, { backgroundColor: color.primaryLight }]}>
        <ChatIcon name={icon} size={normalize(20)} color={color.primary} />
      </View>
      <MyTextSm style={globalStyles.fill}>{label}</MyTextSm>
    </View>
  );
}

/**
 * The badge's radius of 20 is half of its side of 40, which makes it a circle. Whoever changes one
 * of them has to change the other.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, paddingVertical: Spacing.xxs },
  badge: { ...globalStyles.center, width: normalize(40), height: normalize(40), borderRadius: normalize(20) },
});
