import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { getReferralLink, isMe } from '@/core/storage/signInKeys';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MySecondaryBottomButton } from '@/core/ui/buttons/MySecondaryButton';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import {
  acceptRequestAddFriend,
  addFriendRequest,
  cancelRequestAddFriend,
  rejectRequestAddFriend,
  unBlockFriend,
} from '@/features/friends/data/friendSteps';
import { ProfileType } from '@/features/people/constants/profileType';
import { inviteToApp } from '@/features/qr/data/inviteToApp';

interface RelationBarProps {
  profile: { id?: string; type?: string | null; user?: { id: string } | null };
  /** After each step, also a failed one. */
  onDone?: () => unknown;
}

/** The next step between the two people, below the page. */
export function RelationBar({ profile, onDone }: RelationBarProps) {
  const { t } = useTranslation();
  const uid = profile.user?.id ?? profile.id ?? '';
  const take = (step: Promise<unknown>) => void step.then(() => onDone?.());

  if (!uid || isMe(uid)) return null;
  switch (profile.type) {
    case ProfileType.FRIEND:
      return null;
    case ProfileType.BLOCK:
      return (
        <MySecondaryBottomButton title={t('btn_member_profile_unblock')} onPress={() => take(unBlockFriend({ uid }))} />
      );
    case ProfileType.INVITATIONS:
      return (
        <MyTwoButtonAtBottom
          btnLeft={t('btn_member_profile_cancel')}
          btnRight={t('btn_member_profile_accept')}
          onPress={isLeft => take(isLeft ? rejectRequestAddFriend({ uid }) : acceptRequestAddFriend({ uid }))}
        />
      );
    case ProfileType.MY_REQUESTS:
      return (
        <MySecondaryBottomButton
          title={t('btn_member_profile_cancel_add_friend')}
          onPress={() => requireLoginAndRun(() => take(cancelRequestAddFriend({ uid })))}
        />
      );
    case ProfileType.DRAFT_PROFILE:
      return (
        <MyPrimaryBottomButton
          title={t('btn_member_profile_invite_contact')}
          onPress={() => requireLoginAndRun(() => void inviteToApp(getReferralLink()))}
        />
      );
    default:
      return (
        <MyPrimaryBottomButton
          title={t('btn_member_profile_add_friend')}
          onPress={() => requireLoginAndRun(() => take(addFriendRequest({ uid, source: 'PHONE' })))}
        />
      );
  }
}
