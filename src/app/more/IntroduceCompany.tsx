import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { PERSON_INFO_HANDLE_POLICY, TERMS_URL } from '@/core/network/endpoints';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { ButtonSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextXs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { WavingHandText } from '@/core/ui/text/WavingHandText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { openChatSupport } from '@/core/utils/actions/links';

function PageLink({ text, title, url }: { text: string; title: string; url: string }) {
  const { t } = useTranslation();
  return (
    <MyTouchableOpacity
      role="link"
      style={styles.page}
      onPress={() => navigate(ScreenConstant.WEBVIEW, { title: t(title), url })}
    >
      <MyTextXsGray style={styles.centred}>{t(text)}</MyTextXsGray>
    </MyTouchableOpacity>
  );
}

/** Customer service, the terms, and the expandable company details. */
export function IntroduceCompany({ onShowIntroduce }: { onShowIntroduce?: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const [isOpen, setIsOpen] = useState(false);
  const Chevron = isOpen ? ChevronUp : ChevronDown;
  const line = { borderColor: color.interface[30] };

  const toggle = () => {
    if (!isOpen) onShowIntroduce?.();
    setIsOpen(!isOpen);
  };

  return (
    <View style={[styles.box, line]}>
      <WavingHandText text={t('title_more_customer_service')} style={styles.service} onPress={openChatSupport} />
      <MyTouchableOpacity aria-expanded={isOpen} style={styles.toggle} onPress={toggle}>
        <MyTextBoldSm>{t('btn_more_introduce')}</MyTextBoldSm>
        <Chevron size={normalize(18)} color={color.text[80]} />
      </MyTouchableOpacity>
      <View style={styles.pages}>
        <PageLink text="title_profile_term_of_service" title="title_setting_terms_service" url={TERMS_URL} />
        <View style={[styles.between, { backgroundColor: color.interface[40] }]} />
        <PageLink
          text="title_profile_personal_information_handling_policy_short"
          title="title_profile_personal_information_handling_policy"
          url={PERSON_INFO_HANDLE_POLICY}
        />
      </View>
      {isOpen && (
        <View style={[styles.details, line]}>
          <MyTextXs
            markup={t('title_introduce_ge')}
            textActionHighlightStyle={styles.action}
            onPress={openChatSupport}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: 1, borderRadius: 8, padding: Spacing.sm },
  service: { textAlign: 'center', paddingVertical: Spacing.sm },
  centred: { textAlign: 'center' },
  toggle: {
    minHeight: ButtonSize.md,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xs,
  },
  pages: { flexDirection: 'row', alignItems: 'center' },
  page: { flex: 1, minHeight: ButtonSize.md, justifyContent: 'center', paddingHorizontal: Spacing.xxs },
  between: { width: 1, height: normalize(14) },
  details: { borderTopWidth: 1, paddingTop: Spacing.sm },
  action: { ...globalStyles.fontWeightBold, textDecorationLine: 'underline' },
});
