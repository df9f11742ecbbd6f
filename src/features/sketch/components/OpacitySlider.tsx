/*
 * Joins a labelled slider to the opacity of the selected object. Each change is kept here for the
 * thumb and sent on through `emitOpacity`, without waiting for the end of the drag.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { BubbleSlider } from '@/core/ui/controls/BubbleSlider';
import { MyRow } from '@/core/ui/layout/containers';
import { Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { emitOpacity } from '../data/objectOpacity';
import { panelContent } from './panelContent';

/**
 * Cuts off the fraction, as `handleValueChange` does for the object, so the bubble shows the
 * number that is sent: 99.9 reads 99%.
 */
const percent = (value: number) => `${Math.trunc(value)}%`;

/** Fades the selected object. It starts at 100 whenever it is shown, and doesn't follow the selection. */
export function OpacitySlider() {
  const { t } = useTranslation();
  const [opacity, setOpacity] = useState(100);
  // The state keeps the fraction so that the thumb rests where the finger left it. At 42.7 it
  // holds 42.7, and the object gets 42.
  const handleValueChange = (value: number) => {
    setOpacity(value);
    emitOpacity(Math.trunc(value));
  };
  return (
    <MyRow style={styles.row}>
      <MyTextXs style={styles.title}>{t('title_sketch_note_extend_object_opacity')}</MyTextXs>
      <BubbleSlider
        label={t('title_sketch_note_extend_object_opacity')}
        value={opacity}
        minimum={0}
        maximum={100}
        bubble={percent}
        onChange={handleValueChange}
      />
    </MyRow>
  );
}

const styles = StyleSheet.create({
  row: {
    ...panelContent,
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingTop: Spacing.xxs,
  },
  title: { color: 'white' },
});
