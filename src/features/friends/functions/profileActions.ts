import { ProfileType } from '@/features/people/constants/profileType';

export const ProfileAction = {
  SEND_MESSAGE: 'SEND_MESSAGE',
  PHONE_CALL: 'PHONE_CALL',
  GIFT: 'GIFT',
  BUSINESS_CARD: 'BUSINESS_CARD',
  KNOCK: 'KNOCK',
} as const;
export type ProfileAction = keyof typeof ProfileAction;

const { SEND_MESSAGE, PHONE_CALL, GIFT, BUSINESS_CARD, KNOCK } = ProfileAction;

interface KnownProfile {
  type?: string | null;
  settings?: { accept_knock_notification?: unknown } | null;
}

/** What the person can do with somebody. A stranger can only be knocked at, if they allow it. */
export function getProfileActions(profile: KnownProfile | undefined): ProfileAction[] {
  if (profile?.type === ProfileType.FRIEND) return [SEND_MESSAGE, PHONE_CALL, GIFT, BUSINESS_CARD];
  const canKnock = profile?.type !== ProfileType.BLOCK && profile?.settings?.accept_knock_notification === true;
  return canKnock ? [KNOCK, BUSINESS_CARD] : [BUSINESS_CARD];
}
