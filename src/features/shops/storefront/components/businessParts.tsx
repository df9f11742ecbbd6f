/*
 * Draws the small text parts of a business: its name with an optional category chip, a one-line
 * summary, and its full address. The summary joins stars, category and place with dots, while the
 * address part gives each kind of address a line of its own and can copy the first one to the
 * clipboard. The parts hold no state and take what they show from their props.
 */
import Copy from 'lucide-react-native/icons/copy';
import Info from 'lucide-react-native/icons/info';
import MapPin from 'lucide-react-native/icons/map-pin';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NearbyBusiness } from '@/core/network/answers/nearby';
import { clipboard } from '@/core/platform/clipboard';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { StarIcon } from '@/core/ui/controls/StarIcon';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { TitleSecondary } from '@/core/ui/text/secondaryTexts';
import { MyTextMedium, MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showSuccess } from '@/core/utils/feedback';
import { formatStars } from '../functions/shopTexts';
import { MyCategory, MyCategoryIcon } from './MyCategory';

interface NameProps {
  /**
   * A missing name leaves the text empty, while the chip still shows if there is a label.
   */
  name?: string | null;
  /** The business's category, as a chip before the name. */
  label?: string;
  numberOfLines?: number;
  /**
   * Reaches the name text and not the row around it, and comes after the shrink style, so it can
   * override that.
   */
  style?: StyleProp<TextStyle>;
}

/** A business's name. */
export const MyNameComponent = ({ name, label, numberOfLines = 2, style }: NameProps) => (
  <View style={styles.row}>
    {label && <MyCategory areaName={label} />}
    <MyTextMediumSm autolink={false} numberOfLines={numberOfLines} style={[styles.shrink, style]}>
      {name}
    </MyTextMediumSm>
  </View>
);

/**
 * Every field is optional, and stars and category are handed on as they are, even when missing.
 */
interface BottomViewProps {
  address?: NearbyBusiness['address'];
  businessAreas?: readonly string[] | null;
  /** The category whose sign shows. Otherwise it is the first known one. */
  defaultArea?: string;
  starNumber?: number | null;
  fontSizeTitle?: number;
  style?: StyleProp<ViewStyle>;
}

/** A business's stars, category and short address in one line. */
export function MyBusinessBottomView(props: BottomViewProps) {
  // One font size goes to the stars, the dots and the place, so the line stays even when a caller
  // changes it.
  const { address, fontSizeTitle: fontSize = FontSizes.xxs } = props;
  const { color } = useTheme();
  // `||` also skips an empty short address, where `??` would keep it. For example, an empty
  // `short_address` with the name "Old Market" shows "•  Old Market". The dot belongs to the place
  // text, so it disappears along with the place.
  const place = address?.short_address || address?.name;
  return (
    <View style={[styles.row, props.style]}>
      <StarIcon type="full" size={normalize(16)} color={color.primaryDark} />
      <MyTextMedium style={{ fontSize }}>{formatStars(props.starNumber)}</MyTextMedium>
      <MyCategoryIcon
        business_areas={props.businessAreas}
        defaultArea={props.defaultArea}
        leftComponent={<MyText style={[styles.dot, { fontSize }]}>•</MyText>}
      />
      {place && (
        <MyText autolink={false} numberOfLines={1} style={[styles.shrink, { fontSize }]}>{`•  ${place}`}</MyText>
      )}
    </View>
  );
}

/**
 * The text takes all the free width, which pushes the children, such as the copy button, to the
 * end of the line.
 */
function AddressLine({ Icon, text, children }: { Icon: typeof MapPin; text?: string | null; children?: ReactNode }) {
  const { color } = useTheme();
  return (
    <View style={styles.row}>
      <Icon size={normalize(16)} color={color.text[60]} />
      <TitleSecondary autolink={false} numberOfLines={1} style={styles.fill}>
        {text}
      </TitleSecondary>
      {children}
    </View>
  );
}

interface AddressProps {
  item: { address?: NearbyBusiness['address'] };
  /**
   * Affects just the button beside the full address. The detail line has no copy button in either
   * case.
   */
  canCopy?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function MyBusinessAddress({ item, canCopy = true, style }: AddressProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The empty object lets a null or missing address be destructured, and both parts then come out
  // undefined. The detail line is left out in that case.
  const { full_address, detail_address } = item.address ?? {};
  // The message waits for the clipboard, so a copy that rejects never reports success.
  const copy = async () => {
    await clipboard.copy(full_address ?? '');
    showSuccess(t('msg_map_search_nearby_detail_copy_address_success'));
  };
  return (
    <View style={style}>
      <AddressLine Icon={MapPin} text={full_address}>
        {canCopy && (
          <MyTouchableOpacity aria-label={t('btn_qr_code_popup_copy')} hitSlop={hitSlop} onPress={() => void copy()}>
            <Copy size={normalize(16)} color={color.text[60]} />
          </MyTouchableOpacity>
        )}
      </AddressLine>
      {!!detail_address && <AddressLine Icon={Info} text={detail_address} />}
    </View>
  );
}

/**
 * `shrink` lets text give way to its neighbours and keeps it next to them, while `fill` claims the
 * remaining width. Swapping them would move whatever follows the text.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  shrink: { flexShrink: 1 },
  fill: { flex: 1 },
  dot: { marginEnd: Spacing.xxs },
});
