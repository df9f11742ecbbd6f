import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { BusinessSummary, type AdvertOwner, type ShoppingMallAdvert } from '@/core/network/answers/shoppingMall';
import { tryDecode } from '@/core/network/shapes';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { globalStyles } from '@/core/ui/globalStyles';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { makeTextHighlight, plainText } from '@/core/utils/markup';
import { formatPoint } from '@/features/wallet/functions/formatPoint';
import { AdvertiseShoppingMallType, AdvertiseShoppingMallVisibleType } from '../constants/advertiseShoppingMall';
import {
  getRemainingDays,
  isPaymentNeeded,
  isVisible,
  type AdvertChoice,
  type ShoppingMallMap,
} from '../functions/advertChoice';
import { AdvertOption } from './AdvertOption';

const { LINK, TOVIK_BUSINESS } = AdvertiseShoppingMallType;
const { VISIBLE, NOT_VISIBLE } = AdvertiseShoppingMallVisibleType;

interface AdvertFieldProps {
  advert?: ShoppingMallAdvert;
  onChange: (change: ShoppingMallAdvert) => void;
}

function BusinessField({ advert, onChange }: AdvertFieldProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const business = tryDecode(BusinessSummary, advert?.value_data);
  const isUsable = !!business?.is_available;
  const choose = () =>
    navigate(ScreenConstant.MY_BUSINESS_LIST_SELECTOR_SCREEN, {
      businessIdSelected: advert?.value ?? undefined,
      callback: chosen => onChange({ value: chosen.id, value_data: chosen }),
    });
  return (
    <>
      {!!advert?.value && !isUsable && (
        <MyText style={[styles.note, { color: color.accents.primary }]}>
          {t('title_setting_advertise_business_not_available_full')}
        </MyText>
      )}
      <MySettingTwoLines
        placeholder={t('title_setting_advertise_select_business_tovik')}
        value={business?.name}
        textStyle={!isUsable && { color: color.text[60] }}
        onPress={choose}
      />
    </>
  );
}

function LinkField({
  advert,
  onChange,
  owner,
  isPaid,
}: AdvertFieldProps & { owner?: AdvertOwner | null; isPaid: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const price = t('title_setting_advertise_price_per_month').format(plainText(formatPoint(advert?.fee)));
  const days = makeTextHighlight(plainText(getRemainingDays(owner)));
  return (
    <>
      <TextInputView
        placeholder={t('hint_setting_advertise_business_other')}
        value={advert?.value}
        keyboardType="url"
        autoCapitalize="none"
        onTextChanged={value => onChange({ value })}
      />
      <MyText
        markup={isPaid ? price : t('title_setting_advertise_business_remaining').format(days)}
        style={styles.note}
        highlightStyle={[globalStyles.fontWeightBold, isPaid && { color: color.accents.primary }]}
      />
    </>
  );
}

interface AdvertFormProps {
  switchLabel: string;
  /** Nothing can be changed before the stored setting is known. */
  isLoaded: boolean;
  choice: AdvertChoice;
  onChoose: (choice: AdvertChoice) => void;
  adverts: ShoppingMallMap;
  onChangeAdverts: (adverts: ShoppingMallMap) => void;
  owner?: AdvertOwner | null;
}

/** Whether a shop is shown, and which one. */
export function AdvertForm(props: AdvertFormProps) {
  const { choice, adverts, owner } = props;
  const { t } = useTranslation();
  const choose = (type: string) => () => props.onChoose({ ...choice, type });
  const change = (type: string) => (changes: ShoppingMallAdvert) =>
    props.onChangeAdverts({ ...adverts, [type]: { ...adverts[type], ...changes } });
  return (
    <>
      <MySwitchView
        label={props.switchLabel}
        isOn={isVisible(choice)}
        disabled={!props.isLoaded}
        onToggle={isOn => props.onChoose({ ...choice, visible_shopping_mall: isOn ? VISIBLE : NOT_VISIBLE })}
        style={styles.switch}
      />
      {isVisible(choice) && (
        <View role="radiogroup">
          <MyDivider />
          <AdvertOption
            title={t('title_setting_advertise_business_tovik')}
            description={t('title_setting_advertise_business_tovik_description')}
            isChosen={choice.type === TOVIK_BUSINESS}
            onChoose={choose(TOVIK_BUSINESS)}
          >
            <BusinessField advert={adverts[TOVIK_BUSINESS]} onChange={change(TOVIK_BUSINESS)} />
          </AdvertOption>
          <MyDivider />
          <AdvertOption
            title={t('title_setting_advertise_business_other')}
            description={t('title_setting_advertise_business_other_description').format(
              plainText(formatPoint(adverts[LINK]?.fee)),
            )}
            isChosen={choice.type === LINK}
            onChoose={choose(LINK)}
          >
            <LinkField
              advert={adverts[LINK]}
              onChange={change(LINK)}
              owner={owner}
              isPaid={isPaymentNeeded(choice, owner)}
            />
          </AdvertOption>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  switch: { paddingVertical: Spacing.md },
  note: { marginTop: Spacing.xs, marginHorizontal: Spacing.md, fontSize: FontSizes.sm },
});
