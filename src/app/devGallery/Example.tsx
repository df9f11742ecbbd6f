/*
 * Gives the sections their common frame: a heading strip over some content, a list of buttons made
 * from a record of functions, and a toast that reports callback arguments. `Openers` calls each
 * function without arguments, so a press event never reaches it, and uses the titles as React
 * keys. `tell` prints its arguments as one JSON array: `tell('pressed', 3)` shows `["pressed",3]`,
 * and an undefined argument appears as `null`.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { MyDashLineView } from '@/core/ui/buttons/smallButtons';
import { Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showToast } from '@/core/utils/feedback';

/** A titled group of examples. */
export function Example({ name, children }: { name: string; children: ReactNode }) {
  // Read from the theme on each render, so the strip changes its colours with the gallery's light
  // and dark switch.
  const { color } = useTheme();
  return (
    <View>
      <View
        style={{
          paddingHorizontal: Spacing.md,
          paddingVertical: Spacing.xls,
          backgroundColor: color.background.secondary,
        }}
      >
        <MyTextMediumXs role="heading" style={{ color: color.text[125] }}>
          {name}
        </MyTextMediumXs>
      </View>
      <View style={{ paddingVertical: Spacing.sm }}>{children}</View>
    </View>
  );
}

/** A button for each modal or overlay to open. */
export const Openers = ({ name, of }: { name: string; of: Record<string, () => void> }) => (
  <Example name={name}>
    <View style={{ gap: Spacing.xs }}>
      {Object.entries(of).map(([title, open]) => (
        <MyDashLineView key={title} onPress={() => open()} style={{ marginVertical: 0 }}>
          <MyTextSm>{title}</MyTextSm>
        </MyDashLineView>
      ))}
    </View>
  </Example>
);

/** Shows a callback's arguments in a toast. */
export const tell = (...values: unknown[]) => showToast({ type: 'success', title: JSON.stringify(values) });
