/*
 * Renders the part of the address form about the delivery and the entrance code. It keeps no
 * state: the values come in as props, and each press or keystroke goes out through setFieldValue
 * for one field. A text input is mounted only while its choice is on, and hiding it leaves the
 * value in the form, so the text is there again when the choice returns.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { FieldError } from '@/core/ui/forms/FieldError';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyDivider } from '@/core/ui/layout/dividers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextXsGray } from '@/core/ui/text/textVariants';
import type { Theme } from '@/core/ui/theme/theme';
import { DeliverType, DeliverTypeKeys } from '../constants/deliverType';
import type { AddressForm } from '../functions/addressForm';

interface ChoiceProps {
  text: string;
  isChosen: boolean;
  theme?: Theme;
  onChoose: () => void;
}

/**
 * A checkbox that is announced and drawn as a radio button. It knows nothing of its neighbours:
 * only one of a group is chosen because the parent derives isChosen from a single form value.
 */
const Choice = ({ text, isChosen, theme, onChoose }: ChoiceProps) => (
  <MyCheckbox
    role="radio"
    type={TypeCheckBox.CIRCLE}
    theme={theme}
    leftText={text}
    isChecked={isChosen}
    onClick={onChoose}
    numberOfLines={2}
    style={styles.choice}
  />
);

export const SectionTitle = ({ children }: { children: string }) => (
  <MyTextMedium style={styles.title}>{children}</MyTextMedium>
);

/**
 * Picked from AddressForm, so a changed field type there shows up here when compiling.
 */
interface ShippingNoteViewProps extends Pick<AddressForm, 'deliverType' | 'note' | 'needPassCode' | 'passCode'> {
  errors: { note?: string; passCode?: string };
  /**
   * The type parameter ties the value to the name: 'needPassCode' takes a boolean or null, and a
   * text for it doesn't compile.
   */
  setFieldValue: <Name extends 'deliverType' | 'note' | 'needPassCode' | 'passCode'>(
    name: Name,
    value: AddressForm[Name],
  ) => void;
  theme?: Theme;
}

/** What the courier does with a parcel, and how they get into the building. */
export function ShippingNoteView(props: ShippingNoteViewProps) {
  // needPassCode has three states but two choices. Null, which means not chosen yet, is shown as
  // "no passcode", since that choice tests for falsy; the form keeps null until one of the two is
  // pressed.
  const { deliverType, note, needPassCode, passCode, errors, setFieldValue, theme } = props;
  const { t } = useTranslation();
  // The delivery choices follow the key order of DeliverType, so a key added there appears here in
  // its place.
  return (
    <View>
      <SectionTitle>{t('title_address_shipping_note_require')}</SectionTitle>
      {Object.values(DeliverType).map(type => (
        <Choice
          key={type}
          text={t(DeliverTypeKeys[type])}
          isChosen={type === deliverType}
          theme={theme}
          onChoose={() => setFieldValue('deliverType', type)}
        />
      ))}
      {deliverType === DeliverType.OTHER && (
        <>
          <TextInputView
            multiline
            isNonMarginTop
            aria-label={t('title_shipping_note_other')}
            placeholder={t('hint_shipping_note_other')}
            value={note}
            onTextChanged={text => setFieldValue('note', text)}
            error={errors.note}
          />
          <FieldError text={errors.note} />
        </>
      )}
      <MyDivider type={DividerType.md} style={styles.divider} />
      <SectionTitle>{t('title_shipping_note_passcode')}</SectionTitle>
      <Choice
        text={t('title_shipping_note_enter_passcode')}
        isChosen={needPassCode === true}
        theme={theme}
        onChoose={() => setFieldValue('needPassCode', true)}
      />
      {needPassCode && (
        <>
          <TextInputView
            isNonMarginTop
            aria-label={t('title_shipping_note_passcode')}
            placeholder={t('hint_shipping_note_pass_code')}
            value={passCode ?? ''}
            onTextChanged={text => setFieldValue('passCode', text)}
            error={errors.passCode}
          />
          <FieldError text={errors.passCode} />
        </>
      )}
      <Choice
        text={t('title_shipping_note_not_passcode')}
        isChosen={!needPassCode}
        theme={theme}
        onChoose={() => setFieldValue('needPassCode', false)}
      />
      <MyTextXsGray style={styles.footnote}>{t('title_shipping_note_passcode_note')}</MyTextXsGray>
    </View>
  );
}

/**
 * A choice has a least height and not a fixed one, so a label of two lines can make it grow.
 */
const styles = StyleSheet.create({
  title: { marginHorizontal: Spacing.md, marginTop: Spacing.md, marginBottom: Spacing.xs },
  choice: { minHeight: normalize(44), marginHorizontal: Spacing.md },
  divider: { marginTop: Spacing.md },
  footnote: { margin: Spacing.md },
});
