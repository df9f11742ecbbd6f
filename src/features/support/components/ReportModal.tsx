/*
 * Lets the user pick one reason for reporting something and sends it. The report's type selects
 * the title and the reasons, the pressed reason is kept as its key, and the footer sends that key
 * with the id and any details. A successful report closes the sheet, while a failed one leaves it
 * open for another try.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { OTHER_REASON, type ReportType } from '../constants/reportType';
import { getReportList, getReportTitle } from '../functions/reportReasons';
import { useReportGroup } from '../hooks/useReportGroup';

/**
 * The type has two uses: it selects the texts that are shown, and it goes into the request
 * unchanged.
 */
interface ReportModalProps {
  reportType: ReportType;
  /** The id of the reported chat, post, comment or card. */
  reportId: string;
  /** The sheet takes this business's colours. */
  businessId?: string;
}

/**
 * Merged into the registry's own interface, so the modal's props are typed there without the core
 * importing this feature.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    ReportModal: ReportModalProps;
  }
}

const close = () => closeModal(ModalName.REPORT);

/** Each opening mounts it anew, so it always begins empty. */
export function ReportModal({ visible, reportType, reportId, businessId }: ReportModalProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const theme = useCustomTheme(businessId);
  const { reportGroup } = useReportGroup();
  // Holds the reason's key and not its translated text, so it can be compared with OTHER_REASON
  // and sent as it is.
  const [chosen, setChosen] = useState('');
  const [details, setDetails] = useState('');
  const [isSending, setIsSending] = useState(false);
  const title = getReportTitle(reportType);

  /** After a failure the sheet stays, with what was typed. */
  async function send() {
    const request = { report_id: reportId, report_type: reportType, reason: chosen, content: details || undefined };
    // Blocks the send button while the request is under way, so a second press can't send the same
    // report again.
    setIsSending(true);
    // The sheet closes on a truthy result. Otherwise the next line enables the button again, and
    // the state still has the choice and the text.
    if (await reportGroup(request)) close();
    setIsSending(false);
  }

  // Taps are "handled" by the rows even while the keyboard is open; by default the first tap would
  // just close the keyboard. The checkboxes act as radio buttons because they all compare with the
  // one chosen key.
  const content = (
    <>
      <MyModalHeader title={title} needShortenTitle={false} hideRightComponent />
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        <View role="radiogroup" aria-label={title}>
          {getReportList(reportType).map(({ reason, title: text }) => (
            <MyCheckbox
              key={reason}
              role="radio"
              type={TypeCheckBox.CIRCLE}
              theme={theme}
              leftText={text}
              numberOfLines={3}
              isChecked={reason === chosen}
              onClick={() => setChosen(reason)}
              style={styles.reason}
            />
          ))}
        </View>
        {chosen === OTHER_REASON && (
          <TextInputView
            label={t('title_report_desc')}
            placeholder={t('hint_report_desc')}
            multiline
            maxLength={254}
            value={details}
            onTextChanged={setDetails}
            textInputStyle={styles.details}
          />
        )}
      </ScrollView>
    </>
  );
  // Sending needs a chosen reason and no request in progress. Cancel stays available during
  // sending.
  const footer = (
    <MyTwoButtonAtBottom
      btnLeft={t('btn_alert_dialog_cancel')}
      btnRight={t('btn_report_send')}
      disabledRightButton={!chosen || isSending}
      rightButtonBackgroundColor={theme.color.primary}
      rightButtonTitleColor={theme.color.primaryContrast}
      onPress={isLeft => (isLeft ? close() : void send())}
    />
  );
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      componentContent={content}
      componentFooter={footer}
    />
  );
}

/**
 * Rows have a minimum height and not a fixed one, so a reason that wraps to three lines can grow.
 */
const styles = StyleSheet.create({
  body: { paddingVertical: Spacing.xs },
  reason: { minHeight: normalize(48), paddingHorizontal: Spacing.md, paddingVertical: Spacing.xxs },
  details: { height: normalize(120) },
});
