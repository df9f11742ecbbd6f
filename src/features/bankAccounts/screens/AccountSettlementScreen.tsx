import Landmark from 'lucide-react-native/icons/landmark';
import { useRef } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { SettlementAccount } from '@/core/network/answers/bankAccounts';
import { keyboard } from '@/core/platform/keyboard';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showErrorValidate } from '@/core/utils/feedback';
import { BankIcon } from '../components/BankIcon';
import { fetchAccount } from '../data/accountBook';
import { accountForm, accountRules, accountToSave } from '../functions/accounts';
import { useUserSettlementAccount } from '../hooks/useUserSettlementAccount';

interface AccountParams {
  /** The account to edit. */
  settlementAccount?: SettlementAccount;
  title?: string;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.ACCOUNT_SETTLEMENT_SCREEN]: AccountParams;
  }
}

const EMPTY = accountForm();

/** One account on which the person receives money. */
export function AccountSettlementScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { settlementAccount: known, title } = useRouteParams(ScreenConstant.ACCOUNT_SETTLEMENT_SCREEN);
  const newest = useRef(known);
  const id = known?.id;
  const keptAs = `settlement account ${id}`;
  const form = useCheckedForm(
    EMPTY,
    accountRules,
    id
      ? {
          record: accountForm(known),
          async fetchNewest() {
            newest.current = (await fetchAccount(id)) ?? known;
            return accountForm(newest.current);
          },
          together: [['bank', 'bank_account_number']],
          keptAs,
        }
      : { start: accountForm(known), keptAs },
  );
  const { createSettlementAccount, updateSettlementAccount } = useUserSettlementAccount();
  const { bank } = form.values;

  const save = () =>
    void form.submit(
      values =>
        id
          ? updateSettlementAccount({ ...accountToSave(values, newest.current), bank_account_id: id })
          : createSettlementAccount(accountToSave(values), keptAs),
      showErrorValidate,
    );

  function chooseBank() {
    keyboard.dismiss();
    openModal(ModalName.CHOOSE_SETTLEMENT_ACCOUNT_MODAL, { selectedItem: bank, onSelected: form.change('bank') });
  }

  return (
    <TitledScreen
      title={title ?? t('title_product_settlement_account')}
      rightCustomComponent={<MyHeaderButtonSave />}
      rightLabel={t('btn_app_save')}
      onRightPress={save}
    >
      <MyKeyboardAvoidingView
        bottomComponent={
          <MyPrimaryBottomButton
            title={t(id ? 'btn_create_product_apply' : 'btn_create_product_save')}
            onPress={save}
          />
        }
      >
        <MySettingTwoLines
          label={t('title_product_settlement_account_bank_name')}
          placeholder={t('hint_payment_bank_information_name')}
          value={bank?.name}
          leftIcon={
            bank?.icon ? (
              <BankIcon icon={bank.icon} size={26} />
            ) : (
              <Landmark size={normalize(20)} color={color.interface[80]} strokeWidth={1.75} />
            )
          }
          onPress={chooseBank}
        />
        <TextInputView
          label={t('title_product_settlement_account_bank_code')}
          placeholder={t('hint_payment_bank_information_number')}
          {...form.field('bank_account_number')}
        />
        <TextInputView
          label={t('title_product_settlement_account_bank_user')}
          placeholder={t('hint_payment_bank_information_account_holder')}
          {...form.field('account_holder')}
        />
      </MyKeyboardAvoidingView>
    </TitledScreen>
  );
}
