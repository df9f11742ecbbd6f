/*
 * Draws the floating pill that takes a person back after a jump, to one of two places. If the
 * route names a gallery, a press opens the media screen at that gallery's tab; otherwise it emits
 * the stored reading position as a scroll event. The caller decides when the pill shows and
 * supplies `hide`, while the position lives in a ref from the chat context, which the message list
 * also empties once its very top is reached with nothing more to load.
 */
import Undo2 from 'lucide-react-native/icons/undo-2';
import X from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { myEmitter } from '@/core/utils/emitter';
import { MediaType } from '@/features/chat/constants/roomParts';
import { useChatStatic, useChatUI } from '@/features/chat/hooks/useChatContext';
import type { useReturnButton } from '../../hooks/useReturnButton';
import { CLOSE_SIZE } from './floatingButton';
import { PopIn } from './PopIn';

/**
 * A gallery without an entry here gets the general label, as does a jump that came from no
 * gallery.
 */
const LABELS: Partial<Record<MediaType, TextKey>> = {
  FILE: 'title_message_list_back_files',
  IMAGE: 'title_message_list_back_media',
  LINK: 'title_message_list_back_links',
};

/** After a jump, leads back to the message or the gallery that the person came from. */
export function PreviousReadingButtonComponent({ isShown, hide }: Omit<ReturnType<typeof useReturnButton>, 'space'>) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { groupId } = useChatStatic();
  // Being a ref, it is read at the moment of the press, and changing it renders nothing.
  const { previousReadingId: previousReadingRef } = useChatUI();
  const { focusMessage, focusMessageFromOutside: gallery } = useRouteParams(ScreenConstant.CHAT);

  const goBack = () => {
    hide();
    if (gallery) {
      // The tab is found by the position of the gallery's key in `MediaType`, so reordering those
      // keys changes which tab opens.
      const tabIndex = Object.keys(MediaType).indexOf(gallery);
      navigate(ScreenConstant.GROUP_MEDIA_FILES_SCREEN, { groupId, messageId: Number(focusMessage), tabIndex });
    } else {
      // The position must be sent before it is emptied, or the event would carry an empty string.
      myEmitter.emit('SCROLL_TO_MESSAGE', previousReadingRef.current);
      previousReadingRef.current = '';
    }
  };

  const dark = { backgroundColor: color.interface[80] };
  // `PopIn` keeps its children mounted after the first showing, merely faded and scaled to 0, so
  // both buttons follow `isShown`.
  return (
    <PopIn isShown={isShown} style={styles.place}>
      {gallery && (
        <MyIconButton
          aria-label={t('btn_qr_code_popup_close')}
          disable={!isShown}
          icon={<X size={normalize(14)} color={color.text[0]} />}
          onPress={hide}
          style={[styles.close, dark]}
        />
      )}
      <MyTouchableOpacity disabled={!isShown} onPress={goBack} style={[styles.pill, dark]}>
        <MyTextBoldXs style={{ color: color.text[0] }}>
          {t((gallery && LABELS[gallery]) || 'btn_message_list_back_to_previous_reading_message')}
        </MyTextBoldXs>
        <Undo2 size={normalize(14)} color={color.text[0]} />
      </MyTouchableOpacity>
    </PopIn>
  );
}

/**
 * `SPACE_WITH_CLOSE` adds up `CLOSE_SIZE` and the same gap of `Spacing.xs`, so a change to these
 * sizes or gaps must be made there too.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', bottom: Spacing.sm, alignSelf: 'center', gap: Spacing.xs },
  close: {
    ...globalStyles.center,
    alignSelf: 'flex-end',
    width: CLOSE_SIZE,
    height: CLOSE_SIZE,
    borderRadius: CLOSE_SIZE / 2,
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xls,
    minHeight: normalize(35),
    paddingHorizontal: Spacing.smd,
    borderRadius: normalize(18),
  },
});
