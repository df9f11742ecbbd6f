/*
 * Sets the drawing width of the current brush, with a slider between two step buttons. The width,
 * its limits and the step are read from the brush on each render, and the component keeps no width
 * of its own. All three controls write through one function, which picks the setter for the
 * brush's mode.
 */
import Minus from 'lucide-react-native/icons/minus';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { HitArea } from '@/core/ui/buttons/HitArea';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { TouchableOpacity } from '@/core/ui/buttons/touchables';
import { BubbleSlider } from '@/core/ui/controls/BubbleSlider';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyRow } from '@/core/ui/layout/containers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { BrushTool } from '../constants/tools';
import { brushSize } from '../functions/brushPaint';
import { useBrush } from '../hooks/useBrush';
import { panelContent } from './panelContent';

/**
 * Rounds the same way as onRelease does, so the bubble's number is the one that gets stored: 7.6
 * reads 8 and is kept as 8.
 */
const wholeNumber = (value: number) => String(Math.round(value));

interface StepButtonProps {
  Icon: typeof Plus;
  label: string;
  onPress: () => void;
}

const StepButton = ({ Icon, label, onPress }: StepButtonProps) => (
  <TouchableOpacity role="button" aria-label={label} hitSlop={hitSlop} onPress={onPress} style={styles.step}>
    <HitArea slop={hitSlop} />
    <Icon size={normalize(16)} strokeWidth={3} color="black" />
  </TouchableOpacity>
);

/** How wide the current brush draws. A drag is stored once, at its end. */
export function SliderControlSizePanel() {
  const { t } = useTranslation();
  const brush = useBrush();
  // The buttons clamp to these limits: with a width of 3, a step of 5 and a min of 1, thinner
  // stores Math.max(-2, 1) = 1.
  const { width, min, max, step } = brushSize(brush);

  // Any mode but eraser and highlighter ends up at the pen's width. The value is passed on as it
  // comes, so a caller has to keep it between min and max.
  function updateToolWidth(wanted: number) {
    if (brush.currentBrushMode === BrushTool.ERASER) brush.setEraserWidth(wanted);
    else if (brush.currentBrushMode === BrushTool.HIGHLIGHTER) brush.setHighlightWidth(wanted);
    else brush.setPenWidth(wanted);
  }

  return (
    <MyRow style={styles.row}>
      <StepButton
        Icon={Minus}
        label={t('label_sketch_note_thinner')}
        onPress={() => updateToolWidth(Math.max(width - step, min))}
      />
      <BubbleSlider
        label={t('label_sketch_note_width')}
        value={width}
        minimum={min}
        maximum={max}
        bubble={wholeNumber}
        renderTrack={width => <View style={[styles.wedge, { borderRightWidth: width }]} />}
        onRelease={value => updateToolWidth(Math.round(value))}
      />
      <StepButton
        Icon={Plus}
        label={t('label_sketch_note_thicker')}
        onPress={() => updateToolWidth(Math.min(width + step, max))}
      />
    </MyRow>
  );
}

/**
 * The wedge's length isn't set here: renderTrack gives it as borderRightWidth, from its own
 * `width` argument, which hides the brush's width of the same name.
 */
const styles = StyleSheet.create({
  row: { ...panelContent, alignItems: 'center', gap: Spacing.sm, paddingHorizontal: Spacing.md },
  // A triangle that widens towards the maximum, made of the borders of an empty box.
  wedge: {
    width: 0,
    height: 0,
    borderTopWidth: normalize(6),
    borderBottomWidth: normalize(6),
    borderTopColor: 'transparent',
    borderBottomColor: 'transparent',
    borderRightColor: '#858585',
  },
  step: {
    ...globalStyles.center,
    width: normalize(24),
    height: normalize(24),
    borderRadius: normalize(12),
    backgroundColor: 'white',
  },
});
