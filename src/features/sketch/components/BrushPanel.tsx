/*
 * Draws the controls for the tool, colour and width of a sketch's brush. The tool and the colour
 * are read from useBrush and written back through its setters, so the highlights here follow that
 * state. The panel's own state is only whether the small column of pens is open. The width slider
 * gets no props and works apart from this component. Blur, palette and pipette only show a notice.
 */
import Check from 'lucide-react-native/icons/check';
import Droplets from 'lucide-react-native/icons/droplets';
import Eraser from 'lucide-react-native/icons/eraser';
import Highlighter from 'lucide-react-native/icons/highlighter';
import Palette from 'lucide-react-native/icons/palette';
import Pen from 'lucide-react-native/icons/pen';
import Pipette from 'lucide-react-native/icons/pipette';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity, TouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyRow } from '@/core/ui/layout/containers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { showDevelopingAlert } from '@/core/utils/feedback';
import { BRUSH_PANEL_COLORS, BrushTool } from '../constants/tools';
import { useBrush } from '../hooks/useBrush';
import { IconButton } from './IconButton';
import { panelContent } from './panelContent';
import { SliderControlSizePanel } from './SliderControlSizePanel';

/**
 * The keys must be spelled exactly as in BRUSH_PANEL_COLORS, since each swatch looks up its label
 * by its colour. A colour added there needs an entry here.
 */
const COLOR_LABELS = {
  '#FF0000': 'label_sketch_note_red',
  white: 'label_sketch_note_white',
  '#0000FF': 'label_sketch_note_blue',
} as const;

/**
 * The wrapper drops the press event, which would otherwise reach showDevelopingAlert as an
 * argument.
 */
const notYet = () => showDevelopingAlert();

/** Pen, colour and width. */
export function BrushPanel() {
  const { t } = useTranslation();
  const brush = useBrush();
  const { currentBrushMode: kind } = brush;
  const [penPanelVisible, setPenPanelVisible] = useState(false);

  // Used by the pens in the column, which closes after a choice. The eraser and the swatches set
  // the brush directly and leave the column as it is.
  function onPressBrush(next: BrushTool) {
    brush.setCurrentBrushMode(next);
    setPenPanelVisible(false);
  }
  // A colour brings the pen with it: a tap on red while erasing or highlighting also switches to
  // PEN. Without that, the tap would show no tick, as only the pen has one.
  function chooseColor(color: string) {
    brush.setColor(color);
    brush.setCurrentBrushMode(BrushTool.PEN);
  }

  // Lights either the eraser or the brushes button, never both: any mode other than ERASER counts
  // as a brush, the highlighter included.
  const isErasing = kind === BrushTool.ERASER;
  return (
    <View pointerEvents="box-none">
      {penPanelVisible && (
        <View pointerEvents="box-none" style={panelContent}>
          <View style={styles.column}>
            <IconButton Icon={Droplets} label={t('label_sketch_note_blur')} onPress={notYet} />
            <IconButton
              Icon={Highlighter}
              label={t('label_sketch_note_highlighter')}
              onPress={() => onPressBrush(BrushTool.HIGHLIGHTER)}
            />
            <IconButton Icon={Pen} label={t('label_sketch_note_pen')} onPress={() => onPressBrush(BrushTool.PEN)} />
          </View>
        </View>
      )}
      <View style={styles.panel}>
        <SliderControlSizePanel />
        <MyRow style={styles.row}>
          <IconButton
            TouchableComponent={MyTouchableOpacity}
            Icon={Eraser}
            label={t('label_sketch_note_eraser')}
            onPress={() => brush.setCurrentBrushMode(BrushTool.ERASER)}
            style={isErasing && styles.chosen}
          />
          <MyRow style={styles.palette}>
            <IconButton Icon={Palette} label={t('label_sketch_note_palette')} onPress={notYet} />
          </MyRow>
          {BRUSH_PANEL_COLORS.map(color => {
            // Ticked only while the pen is in use, so with the eraser or highlighter no swatch is,
            // whatever colour is set. The colours are compared as text: '#ff0000' would not match
            // '#FF0000'.
            const isChosen = kind === BrushTool.PEN && brush.brushColor === color;
            return (
              <TouchableOpacity
                key={color}
                role="radio"
                aria-label={t(COLOR_LABELS[color])}
                aria-checked={isChosen}
                onPress={() => chooseColor(color)}
                style={[styles.swatch, { backgroundColor: color }]}
              >
                {isChosen && (
                  <Check size={normalize(18)} strokeWidth={3} color={color === 'white' ? 'black' : 'white'} />
                )}
              </TouchableOpacity>
            );
          })}
          <IconButton Icon={Pipette} size={normalize(32)} label={t('label_sketch_note_pipette')} onPress={notYet} />
          <IconButton
            TouchableComponent={MyTouchableOpacity}
            Icon={kind === BrushTool.HIGHLIGHTER ? Highlighter : Pen}
            label={t('label_sketch_note_brushes')}
            aria-expanded={penPanelVisible}
            onPress={() => setPenPanelVisible(!penPanelVisible)}
            style={!isErasing && styles.chosen}
          />
        </MyRow>
      </View>
    </View>
  );
}

/**
 * In `row` and `swatch` the shared style is spread first, so that the keys after it win. A swatch
 * is round because its radius, 17, is half its side, 34; change them together.
 */
const styles = StyleSheet.create({
  column: {
    alignSelf: 'flex-end',
    marginEnd: Spacing.xs,
    marginBottom: Spacing.xxs,
    padding: Spacing.xxs,
    gap: Spacing.xxs,
    borderRadius: 12,
    backgroundColor: '#0A0A0A',
  },
  panel: { paddingVertical: Spacing.xxxs, backgroundColor: 'rgba(0,0,0,0.75)' },
  row: { ...panelContent, alignItems: 'center', justifyContent: 'space-evenly', height: normalize(38) },
  palette: { paddingEnd: Spacing.xs, borderEndWidth: 2, borderEndColor: '#858585' },
  swatch: {
    ...globalStyles.center,
    width: normalize(34),
    height: normalize(34),
    borderRadius: normalize(17),
    borderWidth: 2,
    borderColor: 'white',
  },
  chosen: { backgroundColor: '#858585' },
});
