/*
 * Shows a bar of five tools and, above it, the panel of the chosen one. The choice lives in the
 * drawing slice, where other views can end it too, while the panel's visibility is local state.
 * That lets the layer panel close itself without ending its tool. A panel is drawn when both
 * agree: a tool is chosen, it has a panel, and the flag is set.
 */
import Brush from 'lucide-react-native/icons/brush';
import Crop from 'lucide-react-native/icons/crop';
import Layers from 'lucide-react-native/icons/layers';
import Smile from 'lucide-react-native/icons/smile';
import WandSparkles from 'lucide-react-native/icons/wand-sparkles';
import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyRow } from '@/core/ui/layout/containers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showDevelopingAlert } from '@/core/utils/feedback';
import { BottomTool } from '../constants/tools';
import { setCurrentBottomTool } from '../data/drawingSlice';
import { BrushPanel } from './BrushPanel';
import { ExtendObjectPanel } from './ExtendObjectPanel';
import { FilterPanel } from './FilterPanel';
import { LayerPanel } from './LayerPanel';
import { panelContent } from './panelContent';

/** The tools at the foot of the editor, with the chosen one's panel above them. */
export function ControlPanel() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const dispatch = useAppDispatch();
  const { currentBottomTool, activeLayerId } = useAppSelector(state => state.drawing);
  const [panelVisible, setPanelVisible] = useState(true);

  // A press on the chosen tool ends it and leaves `panelVisible` as it is, so a panel that was
  // hidden comes back once a tool is chosen anew.
  function toggleBottomTool(tool: BottomTool) {
    if (tool === currentBottomTool) return dispatch(setCurrentBottomTool());
    dispatch(setCurrentBottomTool(tool));
    // The layer panel may have set this to false. Without the reset, the next tool would be chosen
    // and its panel would stay hidden.
    setPanelVisible(true);
  }

  const tools = [
    { id: BottomTool.LAYER, title: t('title_note_insert_tool_layer').format(activeLayerId), Icon: Layers },
    { id: BottomTool.TRANSFORM, title: t('title_note_insert_tool_cut'), Icon: Crop },
    { id: BottomTool.FILTER, title: t('title_note_insert_tool_filter'), Icon: WandSparkles },
    { id: BottomTool.EMOJI, title: t('title_note_insert_tool_emoji'), Icon: Smile },
    { id: BottomTool.PAINT, title: t('title_note_insert_tool_paint'), Icon: Brush },
  ];
  // TRANSFORM has no entry, and looking it up would draw nothing. All four elements are created
  // with each render, but just the one looked up is mounted, so a panel's local state starts
  // afresh whenever its tool is chosen again.
  const panels: { [Tool in BottomTool]?: ReactNode } = {
    [BottomTool.PAINT]: <BrushPanel />,
    [BottomTool.LAYER]: <LayerPanel callback={() => setPanelVisible(false)} />,
    [BottomTool.FILTER]: <FilterPanel />,
    [BottomTool.EMOJI]: <ExtendObjectPanel />,
  };
  return (
    <View pointerEvents="box-none" style={styles.panel}>
      {panelVisible && currentBottomTool && panels[currentBottomTool]}
      <View style={styles.bar}>
        <MyRow style={panelContent}>
          {tools.map(({ id, title, Icon }) => {
            const isChosen = id === currentBottomTool;
            // TRANSFORM answers with an alert and doesn't reach the store, so it can't become the
            // chosen tool from here. For the same reason its `aria-expanded` is left undefined
            // instead of false: it has nothing to expand.
            const press = id === BottomTool.TRANSFORM ? () => showDevelopingAlert() : () => toggleBottomTool(id);
            return (
              <MyTouchableOpacity
                key={id}
                aria-label={title}
                aria-expanded={id === BottomTool.TRANSFORM ? undefined : isChosen}
                onPress={press}
                style={[styles.tool, isChosen && { ...styles.chosen, borderColor: color.interface[100] }]}
              >
                <Icon size={normalize(20)} color="white" />
                <MyTextXs numberOfLines={1} style={styles.title}>
                  {title}
                </MyTextXs>
              </MyTouchableOpacity>
            );
          })}
        </MyRow>
      </View>
    </View>
  );
}

/**
 * The transparent border of `tool` takes up the same space as the coloured one, so a button
 * doesn't shift its content when it is chosen.
 */
const styles = StyleSheet.create({
  panel: { position: 'absolute', bottom: 0, start: 0, end: 0, zIndex: 5 },
  bar: { padding: Spacing.xxs, backgroundColor: '#262626' },
  tool: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: Spacing.xxs,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: 8,
  },
  chosen: { backgroundColor: 'rgba(255,255,255,0.2)' },
  title: { color: 'white' },
});
