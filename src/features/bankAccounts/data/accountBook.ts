import i18n from '@/core/i18n/i18n';
import type { SettlementAccount } from '@/core/network/answers/bankAccounts';
import { createOnce } from '@/core/network/createOnce';
import { asFailure, unlessGone } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import type { SettlementAccountFields } from '@/core/network/services/social';
import { personal } from '@/core/storage/personal';
import {
  createSettlementAccountSuccess,
  deleteSettlementAccountSuccess,
  fetchSettlementAccountListSuccess,
  updateSettlementAccountSuccess,
} from '@/core/store/profileSlice';
import { store } from '@/core/store/store';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showAlertDialog } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { defaultFirst, outlineOf } from '../functions/accounts';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    [EmitEventConstant.ACCOUNT_SETTLEMENT_CHANGED]: {
      action: 'UPDATE' | 'DELETE' | 'SELECTED';
      settlementAccount: Partial<SettlementAccount>;
    };
  }
}

type AccountKey = { bank_account_id: SettlementAccount['id'] };

const order = personal(new AnswerOrder());
const BOOK = 'all accounts';

/** Resolves to the message of a failure. */
export async function fetchSettlementAccounts(): Promise<string | undefined> {
  const isWanted = latest('settlement accounts');
  const askedAt = order.ask();
  try {
    const { items } = await socialApi.fetchSettlementAccountList();
    if (!isWanted()) return undefined;
    // If an account was changed while this answer was under way, it may lack the change.
    if (!order.accept(BOOK, askedAt)) return await fetchSettlementAccounts();
    store.dispatch(fetchSettlementAccountListSuccess(defaultFirst(items)));
    return undefined;
  } catch (error) {
    return isWanted() ? asFailure(error).message : undefined;
  }
}

/** One account as it is now; undefined if it is gone. Rejects if the accounts can't be fetched. */
export async function fetchAccount(accountId: SettlementAccount['id']): Promise<SettlementAccount | undefined> {
  const { items } = await socialApi.fetchSettlementAccountList();
  return items.find(({ id }) => id === accountId);
}

/** The server decides which account is the default one, and may know that one is gone. */
function refetchAfter<Argument extends unknown[]>(tell: (...args: Argument) => void) {
  return (...args: Argument) => {
    order.noteChange(BOOK);
    tell(...args);
    void fetchSettlementAccounts();
  };
}

/** Resolves to whether it succeeded, as do the others. `keptAs` is the name of the form's draft. */
export const createAccount = (account: SettlementAccountFields, keptAs?: string) =>
  underOverlay(
    () =>
      createOnce({
        what: outlineOf(account),
        keptAs,
        readKnown: async () => (await socialApi.fetchSettlementAccountList()).items.map(({ id }) => id),
        create: () => socialApi.createSettlementAccount(account),
        async find(isNew) {
          const { items } = await socialApi.fetchSettlementAccountList();
          return items.find(known => isNew(known, outlineOf(known)));
        },
        update: ({ id }) => socialApi.updateSettlementAccount({ ...account, bank_account_id: id }),
      }),
    created => {
      order.noteChange(BOOK);
      if (created) store.dispatch(createSettlementAccountSuccess(created));
    },
  );

export const updateAccount = (account: SettlementAccountFields & AccountKey) =>
  underOverlay(
    () => socialApi.updateSettlementAccount(account),
    updated => {
      order.noteChange(BOOK);
      store.dispatch(updateSettlementAccountSuccess(updated));
      myEmitter.emit(EmitEventConstant.ACCOUNT_SETTLEMENT_CHANGED, { action: 'UPDATE', settlementAccount: updated });
    },
    refetchAfter(showFormError),
  );

export const deleteAccount = (request: AccountKey) =>
  underOverlay(
    () => unlessGone(socialApi.deleteSettlementAccount(request)),
    refetchAfter(() => {
      store.dispatch(deleteSettlementAccountSuccess(request));
      myEmitter.emit(EmitEventConstant.ACCOUNT_SETTLEMENT_CHANGED, {
        action: 'DELETE',
        settlementAccount: { id: request.bank_account_id },
      });
    }),
    refetchAfter(showFormError),
  );

export const confirmDeleteAccount = ({ id }: SettlementAccount) =>
  showAlertDialog({
    message: i18n.t('title_delete_settlement_account_confirm'),
    buttons: [
      { text: i18n.t('btn_create_settlement_account_confirm_delete_cancel'), style: 'cancel' },
      {
        text: i18n.t('btn_create_settlement_account_confirm_delete_ok'),
        onPress: () => void deleteAccount({ bank_account_id: id }),
      },
    ],
  });
