import CalendarDays from 'lucide-react-native/icons/calendar-days';
import CircleMinus from 'lucide-react-native/icons/circle-minus';
import ImagePlus from 'lucide-react-native/icons/image-plus';
import { useRef } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { OptionRequest } from '@/core/network/services/postRequests';
import { localAddress, type UploadFile } from '@/core/network/upload/vocabulary';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyImage } from '@/core/ui/images/MyImage';
import { MyLabel } from '@/core/ui/inputs/MyRequiredText';
import { useProblem } from '@/core/ui/inputs/useProblem';
import { InputHeight, LineSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyCommonTextInput, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { getOptionDate } from '@/features/messages/functions/pollOptions';
import { RemoveBadge } from '@/features/posts/components/RemoveBadge';

interface OptionFieldProps {
  option: OptionRequest;
  /** Tells the fields apart for screen readers. */
  name: string;
  /** What is wrong with the text. The caller shows it. */
  error?: string;
  /** For a date poll. Without it the option is a text with an optional picture. */
  onPickDay?: () => void;
  onChange: (option: OptionRequest) => void;
  onRemove: () => void;
}

const ICON = normalize(22);

function TextAndPicture({ option, name, error, onChange }: OptionFieldProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const input = useRef<TextInput>(null);
  const problem = useProblem(input, error);
  const pickPicture = () =>
    navigate(ScreenConstant.PHOTO_PICKER, {
      maxSelection: 1,
      bothGiftAndImage: false,
      callback: ([image]: UploadFile[]) => image && onChange({ ...option, image }),
    });
  return (
    <View style={[styles.box, { borderColor: color.interface[30] }]}>
      <MyCommonTextInput
        ref={input}
        {...problem}
        aria-label={name}
        placeholder={t('hint_create_vote_option_content')}
        placeholderTextColor={color.text[40]}
        value={option.text}
        style={styles.input}
        onChangeText={text => onChange({ ...option, text })}
      />
      {option.image ? (
        <View>
          <MyImage source={getThumbnailUrl(localAddress(option.image))} containerStyle={styles.picture} />
          <RemoveBadge
            name={option.image.name ?? option.image.origin_name}
            size={normalize(14)}
            style={styles.badge}
            onPress={() => onChange({ ...option, image: undefined })}
          />
        </View>
      ) : (
        <MyIconButton
          aria-label={`${t('title_create_event_add_image')}: ${name}`}
          icon={<ImagePlus size={ICON} color={color.interface[60]} />}
          onPress={pickPicture}
        />
      )}
    </View>
  );
}

function Day({ option: { text }, name, onPickDay }: OptionFieldProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const shown = text ? formatDateMMDDYYYY(getOptionDate(text)) : t('hint_create_vote_option_date');
  return (
    <MyTouchableOpacity
      aria-label={`${name}: ${shown}`}
      style={[styles.box, { borderColor: color.interface[30] }]}
      onPress={() => onPickDay?.()}
    >
      <MyTextSm numberOfLines={1} style={{ flex: 1, color: color.text[text ? 100 : 60] }}>
        {shown}
      </MyTextSm>
      <CalendarDays size={ICON} color={color.interface[60]} />
    </MyTouchableOpacity>
  );
}

/** An option while it is written, in the editor or on a vote's card. */
export function OptionField(props: OptionFieldProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View>
      <MyLabel isRequired>{t('title_create_vote_option')}</MyLabel>
      <View style={styles.row}>
        <MyIconButton
          aria-label={`${t('btn_app_delete')}: ${props.name}`}
          icon={<CircleMinus size={ICON} color={color.interface[60]} />}
          onPress={props.onRemove}
        />
        {props.onPickDay ? <Day {...props} /> : <TextAndPicture {...props} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  box: {
    flex: 1,
    height: InputHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.xsm,
    borderWidth: LineSizes.xs,
    borderRadius: normalize(6),
  },
  input: { flex: 1, minWidth: 0, alignSelf: 'stretch', padding: 0 },
  picture: { width: normalize(32), height: normalize(32), borderRadius: RadiusSizes.xs, overflow: 'hidden' },
  badge: { top: -normalize(4), end: -normalize(6) },
});
