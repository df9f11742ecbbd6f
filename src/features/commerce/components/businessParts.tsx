import Copy from 'lucide-react-native/icons/copy';
import Info from 'lucide-react-native/icons/info';
import MapPin from 'lucide-react-native/icons/map-pin';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NearbyBusiness } from '@/core/network/answers/nearby';
import { clipboard } from '@/core/platform/clipboard';
import { useAppSelector } from '@/core/store/store';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { StarIcon } from '@/core/ui/controls/StarIcon';
import { MyImage } from '@/core/ui/images/MyImage';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextMedium, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showSuccess } from '@/core/utils/feedback';
import { getTovikPhotoUrl } from '@/core/utils/files/mediaUrls';

interface NameProps {
  name?: string | null;
  /** The business's category, as a chip before the name. */
  label?: string;
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
}

/** A business's name. */
export function MyNameComponent({ name, label, numberOfLines = 2, style }: NameProps) {
  const { color } = useTheme();
  return (
    <View style={styles.row}>
      {label && (
        <MyTextXs numberOfLines={1} style={[styles.chip, { color: color.secondary, borderColor: color.secondary }]}>
          {label}
        </MyTextXs>
      )}
      <MyTextMedium autolink={false} numberOfLines={numberOfLines} style={[styles.shrink, style]}>
        {name}
      </MyTextMedium>
    </View>
  );
}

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
  const { address, businessAreas, defaultArea, starNumber, fontSizeTitle: fontSize = FontSizes.xxs } = props;
  const { color } = useTheme();
  const categories = useAppSelector(state => state.business.businessCategories);
  const wanted = defaultArea ? [defaultArea] : (businessAreas ?? []);
  const category = wanted.flatMap(area => categories.find(({ type }) => type === area) ?? [])[0];
  const place = address?.short_address || address?.name;
  return (
    <View style={[styles.row, props.style]}>
      <StarIcon type="full" size={normalize(14)} color={color.primaryDark} />
      <MyTextMedium style={{ fontSize }}>{(starNumber ?? 0).toFixed(1)}</MyTextMedium>
      {category?.avatar_active && (
        <>
          <MyText style={{ fontSize }}>•</MyText>
          <MyImage source={getTovikPhotoUrl(category.avatar_active)} containerStyle={styles.sign} />
        </>
      )}
      {place && (
        <MyText autolink={false} numberOfLines={1} style={[styles.shrink, { fontSize }]}>{`•  ${place}`}</MyText>
      )}
    </View>
  );
}

interface AddressProps {
  item: { address?: NearbyBusiness['address'] };
  canCopy?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function MyBusinessAddress({ item, canCopy = true, style }: AddressProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { full_address, detail_address } = item.address ?? {};
  const copy = async () => {
    await clipboard.copy(full_address ?? '');
    showSuccess(t('msg_map_search_nearby_detail_copy_address_success'));
  };
  const line = (Icon: typeof MapPin, text: string | null | undefined) => (
    <>
      <Icon size={normalize(14)} color={color.text[60]} />
      <MyTextXs autolink={false} numberOfLines={1} style={[styles.fill, { color: color.text[80] }]}>
        {text}
      </MyTextXs>
    </>
  );
  return (
    <View style={style}>
      <View style={styles.row}>
        {line(MapPin, full_address)}
        {canCopy && (
          <MyTouchableOpacity aria-label={t('btn_qr_code_popup_copy')} hitSlop={hitSlop} onPress={() => void copy()}>
            <Copy size={normalize(16)} color={color.text[60]} />
          </MyTouchableOpacity>
        )}
      </View>
      {!!detail_address && <View style={styles.row}>{line(Info, detail_address)}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  shrink: { flexShrink: 1 },
  fill: { flex: 1 },
  chip: { borderWidth: 1, borderRadius: RadiusSizes.xs, paddingHorizontal: Spacing.xxs },
  sign: { width: normalize(16), height: normalize(16), borderRadius: normalize(8), overflow: 'hidden' },
});
