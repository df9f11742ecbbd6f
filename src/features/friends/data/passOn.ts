import { refreshTitles } from '@/features/chat/data/groups/refreshTitles';
import type { PeopleChanges } from '@/features/people/data/storeProfiles';
import { removeBirthdays } from '@/features/planner/data/removeBirthdays';

/** Lets the chats and the planner, which keep names and birthdays of their own, follow what has been stored. */
export function passOn({ renamed, withoutBirthday }: PeopleChanges): void {
  void refreshTitles(renamed);
  void removeBirthdays(withoutBirthday);
}
