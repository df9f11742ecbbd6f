/*
 * Draws a business or a paid booking as list rows. A point item pairs a pressable business with an
 * end piece picked by its type: either a points total or a booking button. A booking row sets a
 * picture beside the business name, the address and the time of payment, and those last lines
 * share one icon-and-text part. Data comes in through props, apart from the category list in the
 * store, which is needed to turn a business's area codes into a name.
 */
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import Clock from 'lucide-react-native/icons/clock';
import MapPin from 'lucide-react-native/icons/map-pin';
import Store from 'lucide-react-native/icons/store';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { BusinessModel } from '@/core/network/answers/business';
import { useAppSelector } from '@/core/store/store';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, Spacing } from '@/core/ui/sizes';
import { TitleAddress, TitleSecondary } from '@/core/ui/text/secondaryTexts';
import { MyTextMediumSm, MyTextMediumXs, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateHHmm, formatDateMMDDYYYY } from '@/core/utils/dates';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { formatNumber } from '@/core/utils/number';
import { openShopScreen } from '@/features/shops/business/data/shopScreens';
import { findArea } from '@/features/shops/business/functions/categories';
import { getDisplayAddress } from '@/features/shops/catalogue/functions/productTexts';

/**
 * Picks four fields, so that point items and bookings can both be drawn without carrying a
 * complete business model.
 */
type Business = Pick<BusinessModel, 'name' | 'avatar' | 'address' | 'business_areas'>;

/**
 * Takes null and undefined as well as text, so callers can pass an optional name straight through.
 * The text is cut to one line.
 */
export const MyBookingName = ({ item, style }: { item?: string | null; style?: StyleProp<TextStyle> }) => (
  <MyTextMediumSm autolink={false} numberOfLines={1} style={style}>
    {item}
  </MyTextMediumSm>
);

/**
 * The values are literal strings, but the `type` prop below is a plain string. Another value
 * therefore compiles, and PointItemEnd then draws nothing.
 */
export const PointItemType = { POINT: 'POINT', TEM: 'TEM' } as const;

interface PointItemProps {
  /**
   * The id is what the booking button sends as `businessId`. The points matter just for the POINT
   * type.
   */
  item: Business & { id: string; accumulated_points?: number | null };
  onPress?: () => void;
  type?: string;
}

/**
 * Picks the end of the row from `type`: POINT gives the number with its unit, TEM gives the
 * booking button, and any other string gives nothing. The hooks stand above these returns because
 * React needs them to run in the same order at each render.
 */
function PointItemEnd({ item, type }: PointItemProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  if (type === PointItemType.POINT) {
    return (
      <View style={styles.row}>
        <MyTextMediumSm style={{ color: color.secondary }}>{formatNumber(item.accumulated_points)}</MyTextMediumSm>
        <MyTextSm>{t('title_point_item_point')}</MyTextSm>
      </View>
    );
  }
  // From here on the type is known to be TEM, so a new type needs its own branch above this line
  // or it ends up as null.
  if (type !== PointItemType.TEM) return null;
  return (
    <MyTouchableOpacity
      onPress={() => openShopScreen('CLIENT_PRODUCT_BY_TEM', { businessId: item.id })}
      style={[styles.book, { borderColor: color.primary }]}
    >
      <MyTextMediumXs style={{ color: color.primary }}>{t('btn_point_item_booking')}</MyTextMediumXs>
    </MyTouchableOpacity>
  );
}

/** A business, with the points gathered there or a way to book it. */
export function PointItemView({ item, onPress, type = PointItemType.POINT }: PointItemProps) {
  // The business and the end piece are siblings, not nested, so a press on the booking button
  // opens the booking screen without also running `onPress`.
  const { color } = useTheme();
  // Selects the name instead of the area object: a string compares by value, so store changes that
  // leave the name alone give an equal result. Without a known area the whole second line is left
  // out, the address included.
  const area = useAppSelector(state => findArea(state.business.businessCategories, item.business_areas)?.name);
  return (
    <View style={styles.point}>
      <MyTouchableOpacity onPress={onPress} style={styles.business}>
        <MyAvatar
          source={getImageUrl(item.avatar)}
          size={normalize(40)}
          defaultAvatar={<Store color="#858585" />}
          defaultAvatarSize={normalize(20)}
        />
        <View style={styles.fill}>
          <MyTextMediumSm autolink={false} numberOfLines={1} style={{ color: color.text[100] }}>
            {item.name}
          </MyTextMediumSm>
          {!!area && (
            <TitleAddress autolink={false} numberOfLines={1}>
              {`${area} • ${getDisplayAddress(item.address)}`}
            </TitleAddress>
          )}
        </View>
      </MyTouchableOpacity>
      <PointItemEnd item={item} type={type} />
    </View>
  );
}

/**
 * Text may shrink beside the icon, so a long address is cut at `lines` instead of pushing past the
 * row. `typeof Clock` stands for the shape that the lucide icons share.
 */
function Fact({ Icon, text, lines = 1 }: { Icon: typeof Clock; text: string; lines?: number }) {
  const { color } = useTheme();
  return (
    <View style={styles.row}>
      <Icon size={normalize(14)} color={color.text[60]} />
      <TitleSecondary autolink={false} numberOfLines={lines} style={styles.shrink}>
        {text}
      </TitleSecondary>
    </View>
  );
}

/**
 * Both fields may be missing. The parts below pass the gap on to the formatting functions rather
 * than hiding their line.
 */
interface Booking {
  business?: Business | null;
  /**
   * One moment feeds both the date and the hour, so the two can't drift apart.
   */
  paid_at?: string | null;
}

/**
 * Gets two lines, where the date and hour keep the default of one, since an address is the longest
 * of these facts.
 */
export const MyBookingAddress = ({ item }: { item: Booking }) => (
  <Fact Icon={MapPin} text={getDisplayAddress(item.business?.address, true)} lines={2} />
);
/**
 * `?? null` folds undefined into null, so the formatter meets a single kind of missing value.
 */
export const MyArriveDate = ({ item }: { item: Booking }) => (
  <Fact Icon={CalendarDays} text={formatDateMMDDYYYY(item.paid_at ?? null)} />
);
export const MyArriveHourMinute = ({ item }: { item: Booking }) => (
  <Fact Icon={Clock} text={formatDateHHmm(item.paid_at ?? null)} />
);
/**
 * Hands the same booking to both halves, and each one formats its own part of `paid_at`.
 */
export const MyBookingArriveTime = ({ item }: { item: Booking }) => (
  <View style={styles.time}>
    <MyArriveDate item={item} />
    <MyArriveHourMinute item={item} />
  </View>
);

/** A booking that has been paid. */
export const MyBusinessRateItem = ({ item, onPress }: { item: Booking; onPress?: () => void }) => (
  <MyTouchableOpacity disabled={!onPress} onPress={onPress} style={styles.booking}>
    <MyImage
      source={getImageUrl(item.business?.avatar)}
      containerStyle={styles.picture}
      childrenError={<ErrorImageDefault style={styles.picture} />}
    />
    <View style={styles.facts}>
      <MyBookingName item={item.business?.name} />
      <MyBookingAddress item={item} />
      <MyBookingArriveTime item={item} />
    </View>
  </MyTouchableOpacity>
);

/**
 * `picture` serves both the image container and its error fallback, so a failed picture leaves the
 * row's layout as it was. Change the size here and both follow.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  fill: { flex: 1 },
  shrink: { flexShrink: 1 },
  point: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, padding: Spacing.md },
  business: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  book: { borderWidth: 1, borderRadius: normalize(16), paddingHorizontal: Spacing.sm, paddingVertical: Spacing.xls },
  booking: { flexDirection: 'row', gap: Spacing.sm, padding: Spacing.md },
  picture: { width: normalize(80), height: normalize(80), borderRadius: normalize(6), overflow: 'hidden' },
  facts: { flex: 1, gap: Spacing.xls },
  time: { flexDirection: 'row', gap: Spacing.md },
});
