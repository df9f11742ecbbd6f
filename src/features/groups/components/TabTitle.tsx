/*
 * Lays out a one-line heading followed by whatever buttons the page passes as children.
 * `TitleButton` gives those buttons a common size and colour.
 */
import type { LucideIcon } from 'lucide-react-native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { FontSizes, HeaderSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface TitleButtonProps {
  Icon: LucideIcon;
  /**
   * The button shows only an icon, so this text is all that a screen reader has to go by.
   */
  label: string;
  onPress: () => void;
}

/**
 * `onPress` is called without the press event, so a handler with an optional parameter doesn't get
 * the event by mistake.
 */
export function TitleButton({ Icon, label, onPress }: TitleButtonProps) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity aria-label={label} onPress={() => onPress()} style={styles.button}>
      <Icon size={normalize(22)} color={color.text[100]} />
    </MyTouchableOpacity>
  );
}

/** The row at the top of a page of the chat tab: its name, then its `TitleButton`s. */
export const TabTitle = ({ title, children }: { title: string; children?: ReactNode }) => (
  <View style={styles.row}>
    <MyTextBold role="heading" autolink={false} numberOfLines={1} style={styles.title}>
      {title}
    </MyTextBold>
    {children}
  </View>
);

/**
 * The title's `flex: 1` takes the width that is left, which pushes the buttons to the end and cuts
 * a long name short.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: HeaderSize,
    paddingStart: Spacing.md,
    paddingEnd: Spacing.xs,
  },
  title: { flex: 1, fontSize: FontSizes.xl },
  button: { ...globalStyles.center, width: normalize(40), height: normalize(40) },
});
