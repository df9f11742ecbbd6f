/*
 * Lays a row of icon buttons over the right end of a `MyHeader`. The header's own right component
 * is hidden and `rightRoom` is reserved there, so the title doesn't run under the buttons.
 */
import type { LucideIcon } from 'lucide-react-native';
import { StyleSheet, View } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeader, type MyHeaderProps } from '@/core/ui/headers/MyHeader';
import { HeaderSize, normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface HeaderIcon {
  Icon: LucideIcon;
  /**
   * Read out by screen readers and also used as the React key, so two icons of one header must not
   * share a label.
   */
  label: string;
  onPress: () => void;
  /** The button that saves. It looks the same in every header. */
  isMain?: boolean;
  isHidden?: boolean;
}

interface IconsHeaderProps extends Pick<MyHeaderProps, 'onLeftPress'> {
  title: string;
  icons: readonly HeaderIcon[];
}

/** A header with several buttons on its right. */
export function IconsHeader({ icons, ...header }: IconsHeaderProps) {
  const { color } = useTheme();
  return (
    <View>
      <MyHeader {...header} hideRightComponent rightRoom={normalize(92)} />
      <View style={styles.icons}>
        {icons
          .filter(({ isHidden }) => !isHidden)
          .map(({ Icon, label, onPress, isMain }) => (
            <MyTouchableOpacity key={label} aria-label={label} onPress={onPress} style={styles.icon}>
              <Icon size={normalize(24)} color={isMain ? color.secondary : color.interface[80]} />
            </MyTouchableOpacity>
          ))}
      </View>
    </View>
  );
}

/**
 * The room of 92 fits two buttons of 44, which take 88. A third visible one would need 132 and
 * reach over the title.
 */
const styles = StyleSheet.create({
  icons: { position: 'absolute', end: Spacing.xxs, flexDirection: 'row' },
  icon: { ...globalStyles.center, width: normalize(44), height: HeaderSize },
});
