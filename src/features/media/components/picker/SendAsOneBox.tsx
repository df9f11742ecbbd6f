/*
 * Offers the choice between one message and several while the selection is small, and replaces it
 * by a short notice when the selection grows into an album. The count comes from the store, and
 * the tick belongs to the parent.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useAppSelector } from '@/core/store/store';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { normalize, Spacing } from '@/core/ui/sizes';
import { showAlertTimeView } from '@/core/utils/feedback';
import { ALBUM_THRESHOLD } from '../../constants/photoPickerType';
import { getSelectedCount } from '../../data/cameraRollSelectors';

interface SendAsOneBoxProps {
  isChecked: boolean;
  onChange: (isChecked: boolean) => void;
}

/** Whether a chat gets one message or one for each file. When there are too many for that, it says so instead. */
export function SendAsOneBox({ isChecked, onChange }: SendAsOneBoxProps) {
  const { t } = useTranslation();
  const count = useAppSelector(getSelectedCount);
  const isAlbum = count >= ALBUM_THRESHOLD;
  const tellAlbum = useEffectEvent(() => showAlertTimeView(t('title_photo_picker_album_image_selector')));
  // Depends on the boolean and not on the count, so the notice comes once at each crossing. With a
  // threshold of 10, going from 9 to 10 shows it, 11 doesn't, and falling to 9 and rising again
  // does.
  useEffect(() => {
    if (isAlbum) tellAlbum();
  }, [isAlbum]);

  // Stands after the hooks, which have to run at each render, so the notice works while the box is
  // hidden.
  if (count === 0 || isAlbum) return null;
  return (
    <MyCheckbox
      isChecked={isChecked}
      onClick={onChange}
      rightText={t('title_photo_picker_checkbox')}
      style={styles.box}
    />
  );
}

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    bottom: Spacing.xl,
    alignSelf: 'center',
    maxWidth: '92%',
    height: normalize(44),
    paddingStart: Spacing.xs,
    paddingEnd: Spacing.md,
    borderRadius: normalize(22),
    backgroundColor: 'white',
    boxShadow: '0 2px 10px rgba(0,0,0,0.25)',
  },
});
