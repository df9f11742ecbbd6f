/*
 * Draws the part of the card form with the picture, the two visibility switches, the name, the
 * industry and the description. It keeps no state: values are read from `form` and go back through
 * the setters that `form` supplies. The industry is the one field that is chosen elsewhere, in an
 * action sheet that reports the choice back to the same form.
 */
import Factory from 'lucide-react-native/icons/factory';
import { StyleSheet } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { useTranslation } from '@/core/i18n/useTranslation';
import { keyboard } from '@/core/platform/keyboard';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { FieldError } from '@/core/ui/forms/FieldError';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyImagesSelector } from '@/core/ui/media/MyImagesSelector';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { MyModalType } from '@/core/ui/modals/sheetSelection';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { CompanyIndustry } from '../constants/cardTypes';
import { getIndustryDataType } from '../functions/getIndustryDataType';
import type { CardFormState } from './cardFormState';

/** The sheet needs the room that the keyboard takes. */
const KEYBOARD_TIME = 100;

/**
 * Lets the person pick one industry from a radio sheet and passes its id to `onChosen`. It is a
 * plain function that runs on a press, where hooks are not allowed, so it takes its texts from
 * `i18n` directly.
 */
function chooseIndustry(current: string, onChosen: (industry: string) => void) {
  keyboard.dismiss();
  // An industry for which `getIndustryDataType` gives nothing becomes an empty list, which
  // `flatMap` drops. The sheet therefore offers only industries that can be shown.
  const datas = Object.values(CompanyIndustry).flatMap(industry => getIndustryDataType(industry) ?? []);
  const open = () =>
    openActionSheet({
      type: MyModalType.RADIO,
      title: i18n.t('title_business_card_create_industry'),
      buttonName: i18n.t('btn_modal_apply'),
      datas,
      itemsSelected: datas.filter(({ id }) => id === current),
      // `chosen` may be missing, for instance when nothing was preselected. The form then keeps
      // the industry it had.
      onPress: chosen => chosen && onChosen(chosen.id),
    });
  // `open` waits for the keyboard that was dismissed above. The list and the preselected industry
  // were settled at the press, or are worked out from values fixed then, so a later render does
  // not alter them.
  setTimeout(open, KEYBOARD_TIME);
}

/** What the business is, and where its card can be seen. */
export function BusinessCardBaseInfoForm({ form }: { form: CardFormState }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // `change(name)` returns the setter of one field. That is why it can be handed over as it is to
  // `onDataChanged`, `onToggle` and, for the industry, to `chooseIndustry`.
  const { values, change } = form;
  return (
    <>
      <MyImagesSelector
        label={t('title_business_card_create_avatar')}
        items={values.avatar}
        maxCount={1}
        cropperCircleOverlay
        onDataChanged={change('avatar')}
        style={styles.pictures}
      />
      <MySwitchView
        label={t('title_business_card_create_public_on_map')}
        isOn={values.is_public_on_map}
        onToggle={change('is_public_on_map')}
        style={styles.switch}
      />
      <MySwitchView
        label={t('title_business_card_create_public_on_profile')}
        isOn={values.is_public_on_profile}
        onToggle={change('is_public_on_profile')}
        style={styles.switch}
      />
      <TextInputView
        isRequired
        isShowCount
        label={t('title_business_card_create_name')}
        placeholder={t('hint_business_card_create_name')}
        maxLength={254}
        {...form.field('company_name')}
      />
      <FieldError text={form.errorOf('company_name')} />
      <MySettingTwoLines
        label={t('title_business_card_create_industry')}
        placeholder={t('hint_business_card_create_industry')}
        value={getIndustryDataType(values.company_industry, t)?.name}
        leftIcon={<Factory size={normalize(20)} color={color.interface[80]} strokeWidth={1.75} />}
        onPress={() => chooseIndustry(values.company_industry, change('company_industry'))}
      />
      <TextInputView
        multiline
        isShowCount
        label={t('title_business_card_create_description')}
        placeholder={t('hint_business_card_create_description')}
        maxLength={500}
        {...form.field('company_introduction')}
      />
    </>
  );
}

const styles = StyleSheet.create({
  pictures: { marginHorizontal: Spacing.md, marginTop: Spacing.md },
  switch: { marginTop: Spacing.smd },
});
