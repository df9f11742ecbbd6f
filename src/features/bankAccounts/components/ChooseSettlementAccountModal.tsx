/*
 * Shows the bank list in a sheet and hands the chosen bank to whoever opened it. The list and its
 * error come from useBankList, and the grid only draws them. An error takes the grid's place just
 * when there are no banks to show, so a failed refresh doesn't hide banks that are already there.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import type { Bank } from '@/core/network/answers/bankAccounts';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { ErrorView } from '@/core/ui/lists/screenStates';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, SCREEN_HEIGHT } from '@/core/ui/sizes';
import { useBankList } from '../hooks/useBankList';
import { ChooseSettlementAccountComponent } from './ChooseSettlementAccountComponent';

interface BankSheetProps {
  onSelected: (bank: Bank) => void;
  /** The bank to mark. */
  selectedItem?: Pick<Bank, 'id'> | null;
}

/**
 * Registers the sheet's props under its name, so that opening it is type-checked. The visible flag
 * isn't among them, as callers don't set it.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    ChooseSettlementAccountModal: BankSheetProps;
  }
}

/**
 * Works by the sheet's name and needs no props, so it can stand outside the component and serve
 * the header, the modal and the choice alike.
 */
const close = () => closeModal(ModalName.CHOOSE_SETTLEMENT_ACCOUNT_MODAL);

/** The sheet in which an account's bank is chosen. */
export function ChooseSettlementAccountModal(props: BankSheetProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const { bankData, error, fetchBankList } = useBankList();
  const title = t('title_product_settlement_account_bank_name');
  return (
    <BaseModalComponent
      visible={props.visible}
      onClose={close}
      label={title}
      style={{ height: SCREEN_HEIGHT - normalize(200) }}
      componentContent={
        <>
          <MyModalHeader title={title} needShortenTitle={false} onRightPress={close} />
          {error !== undefined && !bankData.banks?.length ? (
            <ErrorView message={error} onRefresh={() => void fetchBankList()} />
          ) : (
            <ChooseSettlementAccountComponent
              data={bankData.banks}
              selectedItem={props.selectedItem}
              onSelected={bank => {
                // The bank is reported before the sheet closes. Pressing the bank that is already
                // marked also reports it and closes.
                props.onSelected(bank);
                close();
              }}
            />
          )}
        </>
      }
    />
  );
}
