/*
 * Asks for a referral code and hands it to updateReferralCode when the person applies it; the
 * button for later goes back without sending anything. The code lives in local state, which starts
 * with what storage holds. Typing changes that state alone, and this screen doesn't write to
 * storage.
 */
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getReferralCode } from '@/core/storage/signInKeys';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MySecondaryBottomButton } from '@/core/ui/buttons/MySecondaryButton';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useReferralCode } from '../hooks/useReferralCode';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.REFERRAL_CODE_SCREEN]: NoParams;
  }
}

/** Asks for the code of the friend who has invited the person. A link that brought them here has left it already. */
export function ReferralCodeScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // What follows a success or a failure is up to the hook. The press hands over the code and
  // doesn't wait for the outcome.
  const { updateReferralCode } = useReferralCode();
  // As a function the initial value is read from storage at the first render only; a direct call
  // would read it again with every keystroke. A null or undefined code becomes '', which keeps the
  // field controlled and the apply button disabled. A code stored while the screen is open isn't
  // picked up.
  const [code, setCode] = useState(() => getReferralCode() ?? '');
  // The apply button is disabled for '' alone, and the text goes out exactly as it stands in the
  // field. That is why automatic capitals are turned off there.
  return (
    <TitledScreen
      title={t('title_referral_code')}
      leftCustomComponent={<X size={normalize(24)} color={color.text[100]} />}
    >
      <MyKeyboardAvoidingView
        bottomComponent={
          <>
            <MyPrimaryBottomButton
              isHideDivider
              title={t('btn_app_apply')}
              disable={!code}
              onPress={() => void updateReferralCode(code)}
              style={styles.apply}
            />
            <MySecondaryBottomButton disDivider title={t('btn_app_later')} onPress={goBack} />
          </>
        }
      >
        <View style={styles.body}>
          <MyTextBold role="heading" style={[styles.question, { color: color.primary }]}>
            {t('title_referral_code_question')}
          </MyTextBold>
          <MyTextSm>{t('title_referral_code_service')}</MyTextSm>
          <TextInputView
            autoCapitalize="none"
            placeholder={t('hint_referral_code_input_friend')}
            value={code}
            onTextChanged={setCode}
            style={styles.field}
          />
        </View>
      </MyKeyboardAvoidingView>
    </TitledScreen>
  );
}

/**
 * The body centres its content, so the field has to stretch itself to get the full width. Its
 * horizontal margin is 0 because the body's padding already keeps it off the edges.
 */
const styles = StyleSheet.create({
  body: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Spacing.sm, padding: Spacing.md },
  question: { fontSize: FontSizes.xls, textAlign: 'center' },
  field: { alignSelf: 'stretch', marginHorizontal: 0 },
  apply: { paddingBottom: 0 },
});
