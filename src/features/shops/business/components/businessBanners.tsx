/*
 * Turns the state of a business into the contents of a banner, or into `undefined` when there is
 * nothing to tell. `getBusinessAdditionUiData` chooses by listing state and leaves validated
 * businesses to `periodBanner`, which looks at the paid period. `getQRManagerUiData` judges the QR
 * period separately by the days left. Small helpers supply the texts and button fields that are
 * spread into the results. Texts are translated at the time of the call, so a banner must be built
 * again after a language change.
 */
import type { LucideIcon } from 'lucide-react-native';
import CalendarX from 'lucide-react-native/icons/calendar-x';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import CircleX from 'lucide-react-native/icons/circle-x';
import Headset from 'lucide-react-native/icons/headset';
import Hourglass from 'lucide-react-native/icons/hourglass';
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { BusinessModel } from '@/core/network/answers/business';
import type { Theme } from '@/core/ui/theme/theme';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { getInt } from '@/core/utils/values';
import { BusinessStatus } from '../constants/businessStatus';
import { isBusinessAlmostExpired, isBusinessExpired } from '../functions/businessState';

/** What a banner tells an owner, and the button that leads on. */
export interface BusinessBanner {
  title: string;
  description: string;
  icon: LucideIcon;
  backgroundColor: string;
  /**
   * The button fields are optional because a banner can come without a button, as the one for a
   * locked business does.
   */
  buttonTitle?: string;
  buttonIcon?: LucideIcon;
  buttonTitleColor?: string;
  buttonBorderColor?: string;
}

/**
 * Partial and nullable, so the functions below must cope with missing fields and with no business
 * at all.
 */
type Business = Partial<BusinessModel> | null | undefined;

/**
 * Sets no button colours, so the choice of those is left to whoever draws the banner.
 */
const contact = (title: TextKey) => ({ buttonTitle: i18n.t(title), buttonIcon: Headset });
/**
 * One colour serves both title and border, which keeps the two in step.
 */
const outlined = (title: TextKey, color: string) => ({
  buttonTitle: i18n.t(title),
  buttonTitleColor: color,
  buttonBorderColor: color,
});

const texts = (title: TextKey, description: TextKey) => ({ title: i18n.t(title), description: i18n.t(description) });

/**
 * Meant for a validated business. A period that is neither close to its end nor over gives no
 * banner.
 */
function periodBanner(business: Business, { color }: Theme): BusinessBanner | undefined {
  // Tested before expiry, so this notice wins if both checks hold. `?? undefined` turns a null
  // date into `undefined` for the formatter.
  if (isBusinessAlmostExpired(business)) {
    return {
      title: i18n
        .t('title_run_business_title_almost_expired')
        .format(formatDateMMDDYYYY(business?.expired_at ?? undefined)),
      description: i18n.t('title_run_business_content_almost_expired'),
      icon: CircleAlert,
      backgroundColor: color.accents.secondaryTertiaryLight,
      ...contact('btn_business_contact'),
    };
  }
  if (!isBusinessExpired(business)) return undefined;
  return {
    ...texts('title_run_business_title_expired', 'title_run_business_content_expired'),
    icon: CalendarX,
    backgroundColor: color.interface[30],
    ...contact('btn_business_contact'),
  };
}

/** What the owner has to know about the listing, or has to do for it. */
export function getBusinessAdditionUiData(business: Business, theme: Theme): BusinessBanner | undefined {
  // `interface` is a reserved word in modules and can't name a variable, hence the rename to
  // `greys`.
  const { accents, interface: greys } = theme.color;
  switch (business?.state) {
    // Validation alone needs no banner; from here on the paid period decides.
    case BusinessStatus.VALIDATED:
      return periodBanner(business, theme);
    case BusinessStatus.IS_WAITING_VALIDATE:
      return {
        ...texts('title_run_business_title_pending', 'title_run_business_content_pending'),
        icon: Hourglass,
        backgroundColor: greys[0],
        ...outlined('btn_run_business_resend', accents.secondaryTertiary),
      };
    case BusinessStatus.WAITING_PAYMENT:
      return {
        ...texts('title_run_business_title_waiting_payment', 'title_run_business_content_waiting_payment'),
        icon: Hourglass,
        backgroundColor: greys[0],
        ...outlined('btn_run_business_waiting_payment_pay', accents.secondaryTertiary),
      };
    case BusinessStatus.REFUSED:
      return {
        ...texts('title_run_business_title_reject', 'title_run_business_content_reject'),
        icon: CircleX,
        backgroundColor: greys[0],
        ...outlined('btn_run_business_view_detail_reject', accents.primary),
      };
    // The only state here whose banner has no button fields.
    case BusinessStatus.SUSPENSE:
      return {
        ...texts('title_run_business_title_locked', 'title_run_business_content_locked'),
        icon: CircleX,
        backgroundColor: greys[30],
      };
    // Drafts, deleted businesses, unknown states and a missing business all end here without a
    // banner.
    default:
      return undefined;
  }
}

/** The same for the business's QR codes, which are paid apart. */
export function getQRManagerUiData(business: Business, { color }: Theme): BusinessBanner | undefined {
  // A missing business leaves `days` undefined and so gets the "not yet bought" banner, unlike in
  // `getBusinessAdditionUiData`, where it gets none.
  const { qr_remaining_duration: days, qr_expired_date: end } = business ?? {};
  // Shared by the first and last banners. The expired one sets its own icon and background
  // instead.
  const notice = { icon: CircleAlert, backgroundColor: color.accents.secondaryTertiaryLight };
  const button = contact('btn_business_qr_manager_contact');
  // Must come before the numeric checks: no value means that nothing was bought, while 0 means
  // that the period has run out.
  if (days === undefined || days === null) {
    return {
      ...texts('title_business_qr_manager_not_yet_buy', 'title_business_qr_manager_not_yet_buy_desc'),
      ...notice,
      ...button,
    };
  }
  // Zero counts as expired, as do negative values.
  if (getInt(days) <= 0) {
    return {
      ...texts('title_business_qr_manager_expired', 'title_business_qr_manager_expired_desc'),
      icon: CalendarX,
      backgroundColor: color.interface[30],
      ...button,
    };
  }
  // The limit is inclusive: 30 days left still gives the notice, 31 gives none. Values of 0 and
  // below have already returned, so the notice covers 1 to 30.
  if (getInt(days) > 30) return undefined;
  return {
    title: i18n.t('title_business_qr_manager_almost_expire').format(formatDateMMDDYYYY(end ?? undefined)),
    description: i18n.t('title_business_qr_manager_almost_expire_desc'),
    ...notice,
    ...button,
  };
}
