import { useFetchProfileAnonymousList } from '@/features/openChat/hooks/useFetchProfileAnonymousList';

/**
 * The person's profiles, and which of them a form's `profile_id` means: the default one unless it names another. The
 * list is fetched again after every picker, so the choice is derived from it and never overwritten by it.
 */
export function useProfileChoice(profileId: string) {
  const profiles = useFetchProfileAnonymousList();
  return { ...profiles, chosen: profiles.profileList?.find(({ id }) => id === profileId) ?? profiles.defaultProfile };
}
export type ProfileChoice = ReturnType<typeof useProfileChoice>;
