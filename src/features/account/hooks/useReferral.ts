import { useEffect, useState } from 'react';
import { deepLinks } from '@/core/platform/deepLinks';
import { DynamicLinkType } from '@/features/notifications/constants/dynamicLinkType';
import { extractPathData } from '@/features/notifications/functions/appLinks';

export interface Referral {
  refer_code?: string;
  refer_user_id?: string;
}

/** A link is outside input: whatever it can't be read as says nothing. */
export function readReferral(url?: string): Referral | undefined {
  try {
    const { type, data } = extractPathData(url ?? '');
    if (type !== DynamicLinkType.REFERRAL) return undefined;
    return { refer_code: data.data || undefined, refer_user_id: data.user_id || undefined };
  } catch {
    return undefined;
  }
}

/** Who has brought this person, by the last referral link that was opened before or while the screen is shown. */
export function useReferral(): Referral {
  const [referral, setReferral] = useState<Referral>({});

  useEffect(() => {
    const take = (url?: string) => {
      const found = readReferral(url);
      if (found) setReferral(found);
    };
    void deepLinks.latest().then(parameters => take(parameters?.url));
    return deepLinks.onOpen(({ error, parameters }) => {
      if (!error && !('+non_branch_link' in parameters)) take(parameters.url);
    });
  }, []);

  return referral;
}
