/*
 * Draws the picker's header, with the present album as a title that opens and closes the album
 * list. The right side takes one of two forms: the header's own text button, or, for a chat or for
 * sending to an album, a pair of send buttons laid over it. The buttons follow the number of
 * selected files in the store, while the presses all go to the parent's callbacks.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Images from 'lucide-react-native/icons/images';
import Send from 'lucide-react-native/icons/send';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useAppSelector } from '@/core/store/store';
import { MyBadge } from '@/core/ui/badges/MyBadge';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { HeaderSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextMediumXxs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatMaxNumber } from '@/core/utils/number';
import { ALBUM_THRESHOLD, getPhotoPickerButtonName, PhotoPickerType } from '../../constants/photoPickerType';
import { getSelectedCount } from '../../data/cameraRollSelectors';

/**
 * `onConfirm` ends the picker in the ordinary way, and `onSendAsAlbum` is used only by the album
 * button of a picker that isn't itself for an album.
 */
interface PickerHeaderProps {
  albumLabel: string;
  isAlbumShowing: boolean;
  isFromChat?: boolean;
  photoPickerType?: PhotoPickerType;
  onBack: () => void;
  onToggleAlbums: () => void;
  onConfirm: () => void;
  onSendAsAlbum: () => void;
}

interface IconButtonProps {
  Icon: typeof Send;
  text: string;
  /**
   * Left out or empty, no badge is drawn.
   */
  badge?: string;
  isDisabled: boolean;
  onPress: () => void;
}

/**
 * The visible text is cut to one line, so the label for screen readers carries it in full. A
 * disabled button is dimmed as well as blocked.
 */
function IconButton({ Icon, text, badge, isDisabled, onPress }: IconButtonProps) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity aria-label={text} disabled={isDisabled} onPress={onPress} style={styles.button}>
      <View style={[styles.buttonFace, isDisabled && styles.dimmed]}>
        <View>
          <Icon size={normalize(22)} color={color.primary} />
          {badge ? <MyBadge badge={badge} style={styles.badge} /> : null}
        </View>
        <MyTextMediumXxs numberOfLines={1}>{text}</MyTextMediumXxs>
      </View>
    </MyTouchableOpacity>
  );
}

/**
 * The album button is always there. The message button goes away in a picker for an album, and
 * also once the count reaches `ALBUM_THRESHOLD`, from where an album is the only way to send.
 */
function SendButtons({ photoPickerType, onConfirm, onSendAsAlbum }: PickerHeaderProps) {
  const { t } = useTranslation();
  // At 0 both buttons are disabled and the badge is left out. At 3 the message button is enabled
  // and shows the formatted 3.
  const count = useAppSelector(getSelectedCount);
  // In a picker for an album, confirming already means sending to the album, so the album button
  // calls `onConfirm` there.
  const isForAlbum = photoPickerType === PhotoPickerType.SEND_TO_ALBUM;
  return (
    <View style={styles.buttons}>
      <IconButton
        Icon={Images}
        text={t('btn_photo_picker_send_now_album')}
        isDisabled={count === 0}
        onPress={isForAlbum ? onConfirm : onSendAsAlbum}
      />
      {!isForAlbum && count < ALBUM_THRESHOLD && (
        <IconButton
          Icon={Send}
          text={t('btn_photo_picker_send_now_message')}
          badge={count > 0 ? formatMaxNumber(count) : undefined}
          isDisabled={count === 0}
          onPress={onConfirm}
        />
      )}
    </View>
  );
}

export function PickerHeader(props: PickerHeaderProps) {
  const { albumLabel, isAlbumShowing, isFromChat, photoPickerType } = props;
  const { color } = useTheme();
  // Also hides the header's own right button. Both forms stand in the same place, so they must not
  // be shown together.
  const hasSendButtons = isFromChat || photoPickerType === PhotoPickerType.SEND_TO_ALBUM;
  // The chevron is turned by half a circle while the albums are open, and `aria-expanded` tells
  // screen readers the same.
  const title = (
    <View role="heading" style={styles.title}>
      <MyTouchableOpacity aria-expanded={isAlbumShowing} onPress={props.onToggleAlbums} style={styles.album}>
        <MyTextMedium autolink={false} numberOfLines={1} style={styles.label}>
          {albumLabel}
        </MyTextMedium>
        <View style={isAlbumShowing && styles.upsideDown}>
          <ChevronDown size={normalize(18)} color={color.interface[80]} />
        </View>
      </MyTouchableOpacity>
    </View>
  );
  return (
    <View>
      <MyHeader
        titleCustomComponent={title}
        onLeftPress={props.onBack}
        hideRightComponent={hasSendButtons}
        rightText={getPhotoPickerButtonName(photoPickerType)}
        onRightPress={props.onConfirm}
      />
      {hasSendButtons && <SendButtons {...props} />}
    </View>
  );
}

/**
 * `buttons` is positioned absolutely with the header's height, so it lies over the header and adds
 * no height of its own. The title's 30% leaves room beside it. `label` may shrink, so a long album
 * name is cut and the chevron stays visible. The badge's negative `top` lifts it over the icon's
 * upper corner.
 */
const styles = StyleSheet.create({
  title: { height: '100%', maxWidth: '30%' },
  album: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs, height: '100%' },
  label: { flexShrink: 1 },
  upsideDown: { transform: [{ rotate: '180deg' }] },
  buttons: { position: 'absolute', end: Spacing.xs, height: HeaderSize, flexDirection: 'row', gap: Spacing.xxs },
  button: { minWidth: normalize(44), maxWidth: normalize(78), justifyContent: 'center' },
  buttonFace: { alignItems: 'center', gap: Spacing.xxxs, paddingTop: Spacing.xls },
  dimmed: { opacity: 0.35 },
  badge: { position: 'absolute', top: -normalize(7), start: normalize(13) },
});
