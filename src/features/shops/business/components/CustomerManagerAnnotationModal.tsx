/*
 * Shows a legend that pairs each short column name with its full name and a description. The field
 * list is fetched once for the module, and `LegendRow` looks up the texts of one field through
 * `getCustomerAnnotationData`. The modal keeps no state, and the header's right button and the
 * modal's own `onClose` share the same `close`.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { getCommonCustomerOrderField, getCustomerAnnotationData } from '../functions/customerTexts';

/**
 * `Record<string, never>` says that this modal is opened without props of its own.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.CUSTOMER_MANAGER_ANNOTATION_MODAL]: Record<string, never>;
  }
}

/**
 * Runs when the module is first imported, so the set and order of rows stay fixed afterwards. The
 * field also serves as the React key, so it must not occur twice.
 */
const fields = getCommonCustomerOrderField();
const close = () => closeModal(ModalName.CUSTOMER_MANAGER_ANNOTATION_MODAL);

/**
 * The lookup happens during render, not at import, so the texts are asked for again whenever the
 * row renders.
 */
function LegendRow({ field }: { field: string }) {
  const { short, full, description } = getCustomerAnnotationData(field);
  return (
    <View style={styles.row}>
      <View style={styles.names}>
        <MyTextBold>{short}</MyTextBold>
        <MyTextXsGray style={styles.full}>{`(${full})`}</MyTextXsGray>
      </View>
      <MyTextSm style={styles.description}>{description}</MyTextSm>
    </View>
  );
}

/** What the abbreviations above the customer table mean. */
export function CustomerManagerAnnotationModal({ visible }: { visible?: boolean }) {
  const { t } = useTranslation();
  const title = t('title_admin_customer_manager_annotation_modal');
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      componentContent={
        <>
          <MyModalHeader title={title} needShortenTitle={false} onRightPress={close} />
          <View style={styles.rows}>
            {fields.map(field => (
              <LegendRow key={field} field={field} />
            ))}
          </View>
        </>
      }
    />
  );
}

/**
 * `minWidth` wins over the percentage on narrow rows: in a row 360 wide, 25% is 90, so a minimum
 * of 106 would apply. `full` may shrink and the description takes the remaining width.
 */
const styles = StyleSheet.create({
  rows: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm, gap: Spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  // Wide enough for most names to stand beside their letters. Android would add a share of the row to that with `flex`.
  names: {
    width: '25%',
    minWidth: normalize(106),
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    columnGap: Spacing.xxs,
  },
  full: { flexShrink: 1 },
  description: { flex: 1 },
});
