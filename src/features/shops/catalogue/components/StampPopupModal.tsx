/*
 * Shows an alert for a pressed cell of a stamp card, for the customer or for the owner.
 * `StampPopupModal` picks the buttons and passes the same props to `Content`, which shows the
 * reward, the validity dates and a hint as far as they apply. Neither keeps state; what is shown
 * follows from the props given when the modal is opened.
 */
import Gift from 'lucide-react-native/icons/gift';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { StampRewardModel } from '@/core/network/answers/stamps';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { MyAlert } from '@/core/ui/modals/MyAlert';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { getRewardValue } from '../functions/stamps';

interface StampPopupProps {
  /** The reward of the pressed cell. */
  stamp_data?: StampRewardModel;
  /** The customer has collected the cell. */
  isSelected?: boolean;
  /** From when until when the card is valid. */
  expired_date?: { start_date?: string | null; end_date?: string | null };
  /** The customer's main button. */
  onPressCollect?: () => void;
  /** The owner looks at the card. */
  isAdmin?: boolean;
}

/**
 * Every field of the props is optional. Opened with an empty object, the modal shows the
 * customer's form, with the hint and two buttons.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.STAMP_POPUP]: StampPopupProps;
  }
}

const close = () => closeModal(ModalName.STAMP_POPUP);

/**
 * The parts are independent. The dates need both ends, so a card with a start but no end shows
 * none. The hint is for customers only, and its text is larger once they have collected a cell
 * that has a reward.
 */
function Content({ stamp_data, isSelected, expired_date, isAdmin }: StampPopupProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={styles.content}>
      {stamp_data && (
        <>
          <Gift size={normalize(56)} color={color.primary} fill={color.primaryLight} strokeWidth={1.5} />
          <MyTextBold style={[styles.text, { color: color.primary }]}>{getRewardValue(stamp_data)}</MyTextBold>
        </>
      )}
      {expired_date?.start_date && expired_date.end_date && (
        <MyTextXsGray style={styles.text}>
          {t('title_business_stamp_expiry').format(
            formatDateMMDDYYYY(expired_date.start_date),
            formatDateMMDDYYYY(expired_date.end_date),
          )}
        </MyTextXsGray>
      )}
      {!isAdmin && (
        <MyTextSm style={[styles.text, stamp_data && isSelected && { fontSize: FontSizes.md }]}>
          {t('title_stamp_popup_desc')}
        </MyTextSm>
      )}
    </View>
  );
}

/** What comes with a cell of a stamp card. */
export function StampPopupModal({ visible, ...props }: StampPopupProps & { visible?: boolean }) {
  const { t } = useTranslation();
  // Holds the reward itself or a falsy value, not a strict boolean; it is only tested for truth.
  const canUse = props.isSelected && props.stamp_data;
  const understand = { text: t('btn_stamp_popup_understand') };
  // Only the text depends on `canUse`. Both texts lead to the same `onPressCollect`, so the caller
  // has to tell using a reward from collecting more. Without a handler the press does nothing
  // here.
  const collect = {
    text: t(canUse ? 'btn_stamp_popup_use_now' : 'btn_stamp_popup_collect_more'),
    onPress: () => props.onPressCollect?.(),
  };
  // The owner gets the single acknowledging button. For the customer that button takes the cancel
  // style and stands before the main one.
  return (
    <MyAlert
      visible={visible}
      renderContent={<Content {...props} />}
      // The alert itself would only close one that was opened as such.
      onCloseCallback={close}
      buttons={props.isAdmin ? [understand] : [{ ...understand, style: 'cancel' }, collect]}
    />
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: Spacing.xs },
  text: { textAlign: 'center' },
});
