/*
 * Shows an announcement channel as a selectable row in two layouts: one with a second line for the
 * fee or the description, one with the fee beside the name. Both share the icon, the fee text and
 * the styles. Neither keeps a selection: a press reports the channel's type to the parent, which
 * sends isSelected back in.
 */
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { AnnouncementChannel } from '@/core/network/answers/wallet';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { formatPoint } from '@/core/utils/number';
import { isFree } from '../functions/announcementChannels';

interface ChannelItemProps {
  channel: AnnouncementChannel;
  onItemPress: (type: string) => void;
  isSelected: boolean;
  /**
   * False greys the checkbox out and blocks presses. Left out, it counts as true.
   */
  enable?: boolean;
  /**
   * False removes the checkbox. What happens to a press on the row then differs between the two
   * layouts.
   */
  enableSelection?: boolean;
  style?: StyleProp<ViewStyle>;
}

const ICON = normalize(24);

/**
 * Takes the channel's own fields as props, which is why callers spread the channel. The default
 * picture stands in when the image fails to load.
 */
const Icon = ({ icon }: AnnouncementChannel) => (
  <MyImage source={{ uri: getImageUrl(icon) }} style={styles.icon} childrenError={<ErrorImageDefault />} />
);

function Fee({ channel, enable }: { channel: AnnouncementChannel; enable: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // A channel with a fee shows its amount in the accent colour, even when disabled. Only the free
  // label below turns grey.
  if (!isFree(channel)) return <MyTextSm style={{ color: color.accents.primary }}>{formatPoint(channel.fee)}</MyTextSm>;
  return (
    <MyTextSm style={{ color: enable ? color.secondary : color.text[60] }}>{t('title_announcement_fee_free')}</MyTextSm>
  );
}

/** A channel that can be ticked, with its fee or its description under its name. */
export function ChannelItemVertical(props: ChannelItemProps & { showFee?: boolean }) {
  const { channel, onItemPress, isSelected, showFee, enable = true, enableSelection = true } = props;
  const { t } = useTranslation();
  // The row and its checkbox share this handler, so a tick and a press on the name both report the
  // same type. The row here is disabled as soon as either enable or enableSelection is false.
  const press = () => onItemPress(channel.type);
  return (
    <MyTouchableOpacity disabled={!enable || !enableSelection} onPress={press} style={[styles.row, props.style]}>
      <Icon {...channel} />
      <View style={styles.texts}>
        <MyTextMediumSm autolink={false}>{channel.name}</MyTextMediumSm>
        <View style={styles.fee}>
          <MyTextSm>{t('title_announcement_channel_label')}</MyTextSm>
          {showFee ? (
            <Fee channel={channel} enable={enable} />
          ) : (
            <MyTextSm autolink={false} style={styles.description}>
              {channel.description}
            </MyTextSm>
          )}
        </View>
      </View>
      {enableSelection && (
        <MyCheckbox aria-label={channel.name ?? undefined} isChecked={isSelected} disabled={!enable} onClick={press} />
      )}
    </MyTouchableOpacity>
  );
}

/** A channel and its fee on one line. */
export function ChannelItemHorizontal(props: ChannelItemProps) {
  // Unlike in the vertical row, enableSelection only hides the checkbox here: the row itself still
  // reports presses while enable is true. The fee is always drawn as enabled, so a free label
  // keeps its colour in a disabled row.
  const { channel, onItemPress, isSelected, enable = true, enableSelection = true } = props;
  const press = () => onItemPress(channel.type);
  return (
    <MyTouchableOpacity disabled={!enable} onPress={press} style={[styles.row, props.style]}>
      <Icon {...channel} />
      <MyTextMediumSm autolink={false} numberOfLines={1} style={styles.texts}>
        {channel.name}
      </MyTextMediumSm>
      <Fee channel={channel} enable />
      {enableSelection && (
        <MyCheckbox aria-label={channel.name ?? undefined} isChecked={isSelected} disabled={!enable} onClick={press} />
      )}
    </MyTouchableOpacity>
  );
}

/**
 * The texts fill the space between the icon and the checkbox. The description may shrink, so a
 * long one wraps instead of pushing past the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, paddingVertical: Spacing.xs },
  icon: { width: ICON, height: ICON },
  texts: { flex: 1 },
  fee: { flexDirection: 'row', gap: Spacing.xxs },
  description: { flexShrink: 1 },
});
