import type { ReactElement } from 'react';
import { AnonymousProfile } from './AnonymousProfile';
import { DraftProfile, type Draft } from './DraftProfile';

/** Whose profile it is. Beside a `profileId`, the `userId` is that of the person who goes by another name there. */
export interface ProfileParams {
  userId?: string;
  /** Somebody of the phone book. */
  draftProfile?: Draft;
  /** An anonymous profile. */
  profileId?: string | null;
}

interface AnyProfileProps extends ProfileParams {
  renderMember: (userId: string) => ReactElement;
  /** What can be done about somebody of the phone book. */
  renderDraftBar: (draft: Draft) => ReactElement;
}

/** Nothing of the member shows until the server has said that they aren't anonymous here. */
export function AnyProfile({ userId, draftProfile, profileId, renderMember, renderDraftBar }: AnyProfileProps) {
  const member = userId ? renderMember(userId) : null;
  if (profileId) {
    return (
      <AnonymousProfile key={profileId} profileId={profileId}>
        {member}
      </AnonymousProfile>
    );
  }
  return draftProfile ? <DraftProfile draft={draftProfile}>{renderDraftBar(draftProfile)}</DraftProfile> : member;
}
