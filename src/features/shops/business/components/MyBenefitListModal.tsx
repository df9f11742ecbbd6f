/*
 * Lists the benefits of one position with their texts and amounts in a scrolling modal. All the
 * data arrives through the `benefit` prop, so nothing is loaded or stored here. `getBenefitText`
 * words each entry and `formatPrice` its amount. The header has no right button; the footer button
 * and the modal's `onClose` both run `close`.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyDivider } from '@/core/ui/layout/dividers';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { SCREEN_HEIGHT, Spacing } from '@/core/ui/sizes';
import { BulletLine } from '@/core/ui/text/BulletLine';
import { MyTextBoldSm, MyTextMediumSm } from '@/core/ui/text/textVariants';
import { formatPrice } from '@/core/utils/number';
import { getBenefitText, type Benefit } from '../functions/benefitTexts';

interface BenefitListProps {
  /** What goes with the person's position. */
  benefit: {
    /**
     * A missing name is replaced by an empty string before it goes into the heading.
     */
    name?: string | null;
    /**
     * A null list draws no rows, and a null currency is handed to `formatPrice` as `undefined`. An
     * entry without a benefit still gets a row, keyed by its index instead of an id. Ids must
     * therefore be unique within the list.
     */
    role_benefits?: readonly { benefit?: Benefit | null; amount?: number | null; currency?: string | null }[] | null;
  };
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.My_BENEFIT_LIST_MODAL]: BenefitListProps;
  }
}

const close = () => closeModal(ModalName.My_BENEFIT_LIST_MODAL);

/** The benefits that go with a position in a business, and how often they can be used. */
export function MyBenefitListModal({ visible, benefit }: BenefitListProps & { visible?: boolean }) {
  // The heading calls `format` on a translated string. JavaScript strings have no such method
  // built in, so the extension that adds it must be in place before this renders.
  const { t } = useTranslation();
  const title = t('title_business_benefit_statistic_of_me');
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      componentContent={
        <>
          <MyModalHeader title={title} needShortenTitle={false} hideRightComponent />
          <MyDivider />
          <ScrollView style={{ maxHeight: SCREEN_HEIGHT * 0.6 }} contentContainerStyle={styles.content}>
            <MyTextBoldSm>{t('title_business_benefit_statistic_position').format(benefit.name ?? '')}</MyTextBoldSm>
            {benefit.role_benefits?.map(({ benefit: given, amount, currency }, index) => (
              <View key={given?.id ?? index} style={styles.row}>
                <View style={styles.text}>
                  <BulletLine>{getBenefitText(given, t)}</BulletLine>
                </View>
                <MyTextMediumSm>{formatPrice(amount, currency ?? undefined)}</MyTextMediumSm>
              </View>
            ))}
          </ScrollView>
        </>
      }
      componentFooter={<MyPrimaryBottomButton title={t('btn_business_benefit_statistic_close')} onPress={close} />}
    />
  );
}

/**
 * `text` takes the width that the amount leaves, so a long benefit wraps instead of pushing the
 * amount out. The list's height is capped at 0.6 of the screen, 480 of 800 for example, and longer
 * lists scroll above the footer.
 */
const styles = StyleSheet.create({
  content: { padding: Spacing.md, gap: Spacing.sm },
  row: { flexDirection: 'row', gap: Spacing.sm },
  text: { flex: 1 },
});
