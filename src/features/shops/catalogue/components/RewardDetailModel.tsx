/*
 * Shows one reward in a modal: its number, its name and, when there is one, a guide to using it.
 * The modal is opened by its registered name with the reward as `data`, and the layout is built
 * from that object alone, with no request or state of its own. The base modal, the content area
 * and the footer button share one `close`, so each way out goes through the modal registry.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { StampRewardModel } from '@/core/network/answers/stamps';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyDivider } from '@/core/ui/layout/dividers';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { tapOnGround } from '@/core/ui/modals/tapOnGround';
import { Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface RewardDetailProps {
  data: StampRewardModel;
}

/**
 * TypeScript merges this entry into the registry's `ModalProps`, which ties the modal's name to
 * the props it needs. `visible` is left out here and added in the component's own signature,
 * because it is not part of the reward's data.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.REWARD_DETAIL]: RewardDetailProps;
  }
}

/**
 * It needs nothing from a render, so it lives outside the component and stays the same function
 * throughout.
 */
const close = () => closeModal(ModalName.REWARD_DETAIL);

/**
 * A missing value leaves the right side empty but keeps the row. The test is for null and
 * undefined, so a value of 0 is still printed.
 */
function Fact({ label, value, isGrey }: { label: string; value?: string | number | null; isGrey?: boolean }) {
  const { color } = useTheme();
  return (
    <View style={[styles.row, isGrey && { backgroundColor: color.interface[20] }]}>
      <MyTextSmGray style={styles.label}>{label}</MyTextSmGray>
      <MyTextSm autolink={false} style={styles.value}>
        {value ?? ''}
      </MyTextSm>
    </View>
  );
}

/** What a reward is and how to use it. A tap anywhere closes it. */
export function RewardDetailModel({ visible = false, data }: RewardDetailProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const title = t('title_reward_information_stamp');
  // The guide block appears only for a non-empty `instruction_use`; null and an empty text both
  // leave it out, heading included.
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      componentContent={
        <View {...tapOnGround(close)} style={styles.content}>
          <MyTextBold role="heading" style={styles.title}>
            {title}
          </MyTextBold>
          <Fact isGrey label={t('title_reward_information_no')} value={data.tick_index} />
          <Fact label={t('title_reward_information_reward')} value={data.reward_name} />
          {!!data.instruction_use && (
            <View style={[styles.guide, { backgroundColor: color.interface[20] }]}>
              <MyTextSmGray>{t('title_reward_information_user_guide')}</MyTextSmGray>
              <MyTextSm autolink={false}>{data.instruction_use}</MyTextSm>
            </View>
          )}
          <MyDivider />
        </View>
      }
      componentFooter={<MyPrimaryBottomButton isHideDivider title={t('btn_voucher_manager_close')} onPress={close} />}
    />
  );
}

/**
 * `label` and `value` share a row as 1 to 2: with 300 points left after padding and gap, they get
 * 100 and 200.
 */
const styles = StyleSheet.create({
  content: { flexShrink: 1, paddingTop: Spacing.md },
  title: { textAlign: 'center', marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
  row: { flexDirection: 'row', gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  label: { flex: 1 },
  value: { flex: 2 },
  guide: { gap: Spacing.xxs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
});
