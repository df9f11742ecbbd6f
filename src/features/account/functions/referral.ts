import { DynamicLinkType } from '@/core/utils/appLinks/dynamicLinkType';
import { extractPathData } from '@/core/utils/appLinks/pathData';

/** Who has brought a new person. */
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
