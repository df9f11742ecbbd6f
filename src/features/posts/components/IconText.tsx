import type Eye from 'lucide-react-native/icons/eye';
import { StyleSheet, View } from 'react-native';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface IconTextProps {
  icon: typeof Eye;
  text: string | number;
  iconSize?: number;
  /** Grey unless given. */
  tint?: string;
  /** What a number counts, with the number. */
  'aria-label'?: string;
}

/** A small fact beside its icon: a time, or a number of comments or views. */
export function IconText({ icon: Icon, text, iconSize = normalize(14), tint, 'aria-label': label }: IconTextProps) {
  const theme = useTheme();
  const color = tint ?? theme.color.text[60];
  return (
    <View style={styles.row}>
      <Icon size={iconSize} color={color} strokeWidth={1.8} />
      <MyTextXs
        role={label ? 'img' : undefined}
        aria-label={label}
        autolink={false}
        numberOfLines={1}
        style={{ color, flexShrink: 1 }}
      >
        {text}
      </MyTextXs>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs, flexShrink: 1 },
});
