/*
 * Shows a large preview of the current colour and up to ten recent colours in two rows. A tap, or
 * a call through the ref, changes the preview at once and then tells the parent. The preview
 * follows the `color` prop again as soon as that prop changes.
 */
import { useImperativeHandle, useState } from 'react';
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '../buttons/touchables';
import { MyRow } from '../layout/containers';
import { normalize, Spacing } from '../sizes';
import { MyTextMediumSm } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';

export interface RecentColorListHandle {
  setColorSelected(color: string): void;
}

interface RecentColorListProps {
  color?: string;
  /** Newest first. */
  colorList: readonly string[];
  /** Called when a colour in the list is selected. */
  onSelected?: (color: string) => void;
  ref?: Ref<RecentColorListHandle>;
}

/**
 * Also the colour that the picker falls back on, so it must remain parsable by `fromHex`.
 */
export const NO_COLOR = '#FFFFFF';
/**
 * Colours beyond two rows of this length aren't drawn. Within a row they must be distinct, because
 * the colour is the key.
 */
const ROW = 5;

/** A preview of the current colour beside the recently used ones. */
export function RecentColorList({ color = NO_COLOR, colorList, onSelected, ref }: RecentColorListProps) {
  const theme = useTheme().color;
  const { t } = useTranslation();
  // `given` is the prop for which `shown` was set. As long as the prop stays the same, a tapped
  // colour remains in the preview even if the parent doesn't adopt it.
  const [preview, setPreview] = useState({ given: color, shown: color });
  // Set during rendering rather than in an effect, so the outdated colour is never painted. The
  // comparison ends the loop: after the update both are equal.
  if (preview.given !== color) setPreview({ given: color, shown: color });

  const setColorSelected = (shown: string) => {
    setPreview({ given: color, shown });
    // Tapping the colour that is already shown isn't reported again.
    if (shown !== preview.shown) onSelected?.(shown);
  };
  // Without a dependency list the handle is renewed on each render, so it always compares with the
  // latest preview.
  useImperativeHandle(ref, () => ({ setColorSelected }));

  const line = { borderColor: theme.interface[30] };
  return (
    <View style={{ gap: Spacing.xs }}>
      <MyTextMediumSm numberOfLines={1}>{t('title_choose_color_list_selected')}</MyTextMediumSm>
      <MyRow style={{ gap: Spacing.md }}>
        <View
          role="img"
          aria-label={preview.shown}
          style={[styles.preview, line, { backgroundColor: preview.shown }]}
        />
        <View style={{ gap: normalize(22) }}>
          {[colorList.slice(0, ROW), colorList.slice(ROW, 2 * ROW)]
            .filter(row => row.length > 0)
            .map(row => (
              <MyRow key={row[0]} style={{ gap: normalize(24) }}>
                {row.map(recent => (
                  <MyTouchableOpacity
                    key={recent}
                    aria-label={recent}
                    hitSlop={normalize(10)}
                    onPress={() => setColorSelected(recent)}
                    style={[styles.swatch, line, { backgroundColor: recent }]}
                  />
                ))}
              </MyRow>
            ))}
        </View>
      </MyRow>
    </View>
  );
}

const styles = StyleSheet.create({
  preview: { width: normalize(82), height: normalize(82), borderWidth: normalize(1) },
  swatch: { width: normalize(30), height: normalize(30), borderRadius: normalize(15), borderWidth: normalize(1) },
});
