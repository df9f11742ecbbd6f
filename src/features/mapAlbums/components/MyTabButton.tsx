/*
 * Draws a tab as a filled button with an icon and a one-line title. It holds no selection of its
 * own: the parent passes isSelected and changes it in onPress.
 */
import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import { PrimaryButtonContainer } from '@/core/ui/buttons/MyPrimaryButton';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface MyTabButtonProps {
  title: string;
  /**
   * Passed as a component and not as an element, so the button can set its size and color.
   */
  Icon: ComponentType<{ size: number; color: string }>;
  isSelected: boolean;
  onPress: () => void;
}

/** One of a few pages, as a button that shares the row. */
export function MyTabButton({ title, Icon, isSelected, onPress }: MyTabButtonProps) {
  const { color } = useTheme();
  // Icon and title share this color, which has to change together with the fill below to stay
  // readable.
  const ink = isSelected ? color.primaryContrast : color.text[100];
  // Color alone wouldn't tell a screen reader which tab is chosen, hence the role and
  // aria-selected.
  return (
    <PrimaryButtonContainer
      role="tab"
      aria-selected={isSelected}
      color={isSelected ? color.primary : color.interface[20]}
      heightType={normalize(40)}
      style={styles.button}
      onPress={onPress}
      {...spaceKey(onPress)}
    >
      <Icon size={normalize(16)} color={ink} />
      <MyTextMediumXs numberOfLines={1} style={[styles.title, { color: ink }]}>
        {title}
      </MyTextMediumXs>
    </PrimaryButtonContainer>
  );
}

const styles = StyleSheet.create({
  // A longer title gets more of the row.
  button: { flexGrow: 1, flexShrink: 1, gap: Spacing.xxs, paddingHorizontal: Spacing.xls },
  title: { flexShrink: 1 },
});
