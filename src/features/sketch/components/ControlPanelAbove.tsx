/*
 * Offers undo and redo as two icon buttons that dispatch to the drawing slice. It keeps no state:
 * the lengths of two lists in the slice decide which button can be pressed, so both follow the
 * store after each action.
 */
import Redo2 from 'lucide-react-native/icons/redo-2';
import Undo2 from 'lucide-react-native/icons/undo-2';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { HeaderSize, normalize } from '@/core/ui/sizes';
import { redo, undo } from '../data/drawingSlice';
import { IconButton } from './IconButton';

/** Undo and redo, below the header. */
export function ControlPanelAbove() {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  // An empty list disables its button. With three paths and nothing in `redoStack`, undo can be
  // pressed and redo can't.
  const { paths, redoStack } = useAppSelector(state => state.drawing);
  return (
    <View pointerEvents="box-none" style={styles.row}>
      <View style={styles.pair}>
        <IconButton
          Icon={Undo2}
          label={t('label_sketch_note_undo')}
          disabled={paths.length === 0}
          onPress={() => dispatch(undo())}
        />
        <IconButton
          Icon={Redo2}
          label={t('label_sketch_note_redo')}
          disabled={redoStack.length === 0}
          onPress={() => dispatch(redo())}
        />
      </View>
    </View>
  );
}

/**
 * `row` spans the whole width, but its view is `box-none`: touches beside the pair go on to what
 * lies beneath.
 */
const styles = StyleSheet.create({
  row: { position: 'absolute', top: HeaderSize, start: 0, end: 0, zIndex: 6, alignItems: 'flex-start' },
  // The ground keeps the white icons legible over the paper, which reaches up to them on a small phone.
  pair: {
    flexDirection: 'row',
    gap: normalize(12),
    paddingHorizontal: normalize(8),
    borderBottomEndRadius: normalize(12),
    backgroundColor: 'rgba(0,0,0,0.75)',
  },
});
