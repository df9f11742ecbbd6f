/*
 * Takes a PIN and does with it what the screenType in the route says. Once the code is complete it
 * is hashed with the stored salt, and the digest goes to the action that usePinActions picks. A
 * change uses the screen twice: TYPE_CHANGE checks the present PIN, and askForNew, the callback of
 * that check, opens the screen again as TYPE_CHANGE_NEW with the old digest. For some types the
 * field is emptied afterwards, ready for another try.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, navigate, push } from '@/core/navigation/navigation';
import { PinCodeSetupType } from '@/core/navigation/pinCodeSetupType';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { getSalt } from '@/core/storage/signInKeys';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { CODE_LENGTH, CodeField } from '@/core/ui/inputs/CodeField';
import { FormScreen } from '@/core/ui/layout/TitledScreen';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { BulletText } from '@/core/ui/text/BulletLine';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { createPassword } from '@/core/utils/passwordHash';
import { pinScreenTexts } from '../functions/pinScreenTexts';
import { usePinCodeChange, usePinCodeForgotValidate, usePinCodeSetup, usePinCodeValidate } from '../hooks/usePinCode';

interface PinParams {
  screenType?: PinCodeSetupType;
  /** The present PIN as a digest, for the second step of a change. */
  oldPinCode?: string;
  /** Proves that the password has been given, for a new PIN in place of a forgotten one. */
  verify_code?: string;
  /** Gets the PIN's digest, or nothing when a first one has been set. */
  callback?: (pincode?: string) => void;
}

/**
 * It has to be a push: the screen now open is the same route, and the second step needs an
 * instance of its own with an empty field. The old digest travels in the params until
 * pinCodeChange needs it.
 */
const askForNew = (oldPinCode: string) =>
  push(ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN, { screenType: PinCodeSetupType.TYPE_CHANGE_NEW, oldPinCode });

/** What happens with the six digits. */
function usePinActions({ screenType, oldPinCode, verify_code, callback }: PinParams) {
  // All these hooks run whatever the type is, because React needs the same hooks in the same order
  // at every render. Only the action picked at the end is ever called.
  const { pinCodeSetUp } = usePinCodeSetup(screenType, callback);
  const { pinCodeValidate } = usePinCodeValidate(callback);
  // The same check as above with another callback, so that it leads on to the second step of the
  // change and not to the route's callback.
  const { pinCodeValidate: checkOld } = usePinCodeValidate(askForNew);
  const { pinCodeChange } = usePinCodeChange();
  const { pinCodeForgotValidate } = usePinCodeForgotValidate(screenType);
  // Serves both forgotten types; what tells them apart is the screenType that the hook has been
  // given.
  const setForgotten = (pincode: string) => pinCodeForgotValidate({ pincode, verify_code });

  // The Record asks for an entry for each PinCodeSetupType, so a new type doesn't compile until it
  // has an action. The return value matters: the screen awaits it, and for the types in
  // emptiedAfterwards a falsy result brings a new field.
  const actions: Record<PinCodeSetupType, (pincode: string) => unknown> = {
    TYPE_SETUP: pincode => pinCodeSetUp({ pincode }),
    TYPE_PAYMENT(pincode) {
      // Without a callback nobody would receive the digest, so the screen stays open. Otherwise
      // the caller gets it first, and then the screen closes.
      if (!callback) return;
      callback(pincode);
      goBack();
    },
    TYPE_FORGET: setForgotten,
    TYPE_FORGET_FOR_PAYMENT: setForgotten,
    TYPE_CHANGE: pincode => checkOld({ pincode }),
    TYPE_CHANGE_NEW: pincode => pinCodeChange({ old_pincode: oldPinCode, new_pincode: pincode }),
    TYPE_VALIDATE: pincode => pinCodeValidate({ pincode }),
  };
  // Undefined without a screenType. The screen calls it with ?., so a complete code then has no
  // effect.
  return screenType && actions[screenType];
}

/**
 * Types whose field is cleared once the action has ended. For TYPE_SETUP, TYPE_PAYMENT and
 * TYPE_CHANGE_NEW the digits stay. The element type includes undefined so that has() accepts a
 * missing screenType.
 */
const emptiedAfterwards = new Set<PinCodeSetupType | undefined>([
  'TYPE_FORGET',
  'TYPE_FORGET_FOR_PAYMENT',
  'TYPE_CHANGE',
  'TYPE_VALIDATE',
]);

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN]: PinParams;
  }
}

/** Six digits, for whatever they are needed. There is no button: the last digit sends them. */
export function PinCodeSetupScreen() {
  const params = useRouteParams(ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN);
  const { t } = useTranslation();
  const { color } = useTheme();
  const [pin, setPin] = useState('');
  // The key of CodeField: a new number makes React drop the field and mount another.
  const [attempt, setAttempt] = useState(0);
  const act = usePinActions(params);
  const texts = pinScreenTexts(params.screenType);

  // Runs at every change of the field and goes past the length check only with a complete code. If
  // TYPE_VALIDATE then gets a falsy result, pin becomes '' and attempt goes from 0 to 1; after a
  // truthy one only pin is emptied. TYPE_SETUP returns before either.
  const type = async (typed: string) => {
    // Comes before the waiting, so that the last digit is shown while the action runs.
    setPin(typed);
    if (typed.length < CODE_LENGTH) return;
    const isDone = await act?.(createPassword(typed, getSalt()));
    if (!emptiedAfterwards.has(params.screenType)) return;
    setPin('');
    // A new field takes the focus, and so brings the keyboard back for the next try.
    if (!isDone) setAttempt(attempt + 1);
  };

  return (
    <FormScreen title={texts ? t(texts.title) : ''}>
      <MyTextSm style={styles.description}>{texts && t(texts.description)}</MyTextSm>
      <CodeField
        key={attempt}
        isMasked
        aria-label={texts ? t(texts.description) : ''}
        value={pin}
        onChange={code => void type(code)}
      />
      {texts?.isAsked && (
        <MyPrimaryTextButton
          title={t('title_client_pin_code_setup_forget')}
          onPress={() =>
            navigate(ScreenConstant.CLIENT_PINCODE_FORGET_VERIFY_SCREEN, {
              screenType: PinCodeSetupType.TYPE_FORGET_FOR_PAYMENT,
            })
          }
          style={styles.forgotten}
        />
      )}
      {texts?.isNew && (
        <View style={styles.note}>
          <BulletText style={[styles.noteText, { color: color.text[60] }]}>
            {t('title_client_pin_code_setup_detail_description')}
          </BulletText>
        </View>
      )}
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  description: { textAlign: 'center', marginTop: Spacing.xxl, marginBottom: Spacing.xl, marginHorizontal: Spacing.md },
  forgotten: { alignSelf: 'flex-end', margin: Spacing.md },
  note: { margin: Spacing.md, marginTop: Spacing.xsl, gap: Spacing.xxs },
  noteText: { fontSize: FontSizes.xs },
});
