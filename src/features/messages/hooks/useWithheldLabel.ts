import { useTranslation } from '@/core/i18n/useTranslation';
import { useAdmin } from '@/features/chat/hooks/useMembers';
import { getWithheldKey, type WithheldMessage } from '../functions/withheld';

/** What to show in place of a recalled or hidden message; undefined if the person may read it. */
export function useWithheldLabel(message: (WithheldMessage & { group_id?: string | null }) | null | undefined) {
  const { t } = useTranslation();
  const { isOwner } = useAdmin(message?.is_hide ? message.group_id : undefined);
  const key = message && getWithheldKey(message, isOwner);
  return key ? t(key) : undefined;
}
