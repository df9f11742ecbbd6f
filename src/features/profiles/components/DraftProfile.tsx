import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyTextSmGray } from '@/core/ui/text/textVariants';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { formatPhone } from '@/core/utils/phone';
import type { makeDraftContactProfile } from '@/features/friends/functions/phoneContacts';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';
import { showPicture } from '../data/showPicture';
import { ProfileHead } from './ProfileHead';

export type Draft = ReturnType<typeof makeDraftContactProfile>;

interface DraftProfileProps {
  draft: Draft;
  /** What can be done, below the page. */
  children: ReactNode;
}

/** Somebody of the phone book who has no account. */
export function DraftProfile({ draft, children }: DraftProfileProps) {
  const [name, phone] = [getFriendshipName(draft), formatPhone(draft.user.phone)];
  const picture = getThumbnailUrl(draft.user.avatar) ?? '';
  return (
    <TitledScreen title="" hideLine>
      <ScrollView style={globalStyles.fill}>
        <ProfileHead avatar={picture} name={name} onPressAvatar={showPicture(picture)}>
          {name === phone ? null : <MyTextSmGray autolink={false}>{phone}</MyTextSmGray>}
        </ProfileHead>
      </ScrollView>
      {children}
    </TitledScreen>
  );
}
