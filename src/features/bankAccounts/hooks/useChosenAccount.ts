import { useState } from 'react';
import type { SettlementAccount } from '@/core/network/answers/bankAccounts';

/**
 * The account that will be handed over, as it is stored now. Without one to begin with it is the first of the list, and
 * stays that one when the list changes: money must not go to another account than the person has seen ticked. Until the
 * accounts are known it is the given one.
 */
export function useChosenAccount(accounts: readonly SettlementAccount[] | undefined, selected?: SettlementAccount) {
  const [chosenId, choose] = useState(selected?.id);
  const chosen = accounts ? accounts.find(({ id }) => id === chosenId) : selected;
  const first = accounts?.[0];
  if (!chosen && !selected && first) choose(first.id);
  return { chosen, choose: (account: SettlementAccount) => choose(account.id) };
}
