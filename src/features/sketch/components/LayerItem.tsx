/*
 * Shows one layer as a row: a choice that makes it the active layer, and buttons to hide, lock and
 * delete it. The row draws from the `item` it is given and from whether the store's active layer
 * is this one; every change goes back as a dispatch with the layer's id. Choosing also closes the
 * panel through `callback`, whereas the other buttons leave it open.
 */
import Check from 'lucide-react-native/icons/check';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import Lock from 'lucide-react-native/icons/lock';
import LockOpen from 'lucide-react-native/icons/lock-open';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { store, useAppDispatch, useAppSelector } from '@/core/store/store';
import { TouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyRow } from '@/core/ui/layout/containers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { showAlertDialog } from '@/core/utils/feedback';
import type { DrawingLayer } from '../constants/records';
import { deleteLayer, setActiveLayer, toggleLockLayer, toggleVisibleLayer } from '../data/drawingSlice';
import { IconButton } from './IconButton';

export function LayerItem({ item, callback }: { item: DrawingLayer; callback: () => void }) {
  const { id, visible, locked } = item;
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  // The selector yields a boolean, so a change of the active layer makes it ask for a new render
  // just in the row that loses the mark and the one that gains it.
  const isActive = useAppSelector(state => state.drawing.activeLayerId === id);

  // Makes the layer visible if it is hidden, then active, then closes the panel, so the user
  // doesn't end up drawing on a hidden layer.
  function handleSelectLayer() {
    // Not what was drawn: the second press of a double tap would hide the layer again.
    const layer = store.getState().drawing.layers.find(other => other.id === id);
    // The action is a toggle, hence the check. On a double tap on a hidden layer, the first press
    // finds false and shows it; the second finds true in the store, although `visible` may still
    // be false in this render.
    if (!layer?.visible) dispatch(toggleVisibleLayer(id));
    dispatch(setActiveLayer(id));
    callback();
  }
  // Nothing is dispatched until the dialog is confirmed. The cancel button has no handler and
  // leaves the layer as it is.
  const handleDeleteLayer = () =>
    showAlertDialog({
      title: t('title_sketch_note_delete_title'),
      message: t('title_sketch_note_delete_description'),
      isLargeButton: false,
      buttons: [
        { text: t('btn_sketch_note_cancel_change'), style: 'cancel' },
        { text: t('btn_sketch_note_delete_confirm'), style: 'default', onPress: () => dispatch(deleteLayer(id)) },
      ],
    });

  // The icons show the present state and the labels say what a press will do: a visible layer has
  // an open eye labelled with hiding it, a locked one a closed lock labelled with unlocking it.
  return (
    <MyRow style={styles.row}>
      <TouchableOpacity role="radio" aria-checked={isActive} onPress={handleSelectLayer} style={styles.choice}>
        <View style={[styles.name, isActive && styles.active]}>
          <MyTextSm style={styles.text}>{t('title_sketch_note_layer').format(id)}</MyTextSm>
          {isActive && (
            <View style={styles.tick}>
              <Check size={normalize(10)} strokeWidth={4} color="white" />
            </View>
          )}
        </View>
      </TouchableOpacity>
      <IconButton
        Icon={visible ? Eye : EyeOff}
        label={t(visible ? 'label_sketch_note_hide_layer' : 'label_sketch_note_show_layer').format(id)}
        onPress={() => dispatch(toggleVisibleLayer(id))}
      />
      <IconButton
        Icon={locked ? Lock : LockOpen}
        label={t(locked ? 'label_sketch_note_unlock_layer' : 'label_sketch_note_lock_layer').format(id)}
        onPress={() => dispatch(toggleLockLayer(id))}
      />
      <IconButton Icon={Trash2} label={t('label_sketch_note_clear_layer').format(id)} onPress={handleDeleteLayer} />
    </MyRow>
  );
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: Spacing.xxs },
  choice: { flexGrow: 1, paddingEnd: Spacing.xs },
  name: {
    minWidth: normalize(90),
    paddingVertical: Spacing.xls,
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderColor: 'white',
    borderRadius: 8,
  },
  active: { borderColor: '#8653F5', backgroundColor: '#FFFFFF33' },
  text: { color: 'white' },
  tick: {
    ...globalStyles.center,
    position: 'absolute',
    top: -6,
    end: -6,
    width: normalize(16),
    height: normalize(16),
    borderRadius: normalize(8),
    backgroundColor: '#8653F5',
  },
});
