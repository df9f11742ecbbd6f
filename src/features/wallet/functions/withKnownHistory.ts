import type { PointWalletAnswer } from '@/core/network/answers/wallet';
import { isDeepEqual } from '@/core/utils/values';

/** Keeps the known list if nothing has been added: a new one would send its reader back to the top. */
export const withKnownHistory = (answer: PointWalletAnswer, known?: PointWalletAnswer): PointWalletAnswer =>
  known && isDeepEqual(answer.transactions, known.transactions)
    ? { ...answer, transactions: known.transactions }
    : answer;
