import type { FolderRecord } from '@/core/network/answers/folders';
import type { FolderRequest } from '@/core/network/services/chat';
import type { FileSelectedModel } from '@/features/media/functions/selectedFile';
import { END_TIME, START_TIME } from '../constants/workingTime';
import { countryOfHours, defaultWorkingTime, workingTimeSettings, type WorkingTimeValues } from './workingTimeSettings';

export interface FolderValues extends WorkingTimeValues {
  name: string;
  /** None or one: a newly picked picture. */
  avatarLocal: readonly FileSelectedModel[];
  greetings: { text: string }[];
  /** The consultants' user ids; undefined while the folder's members aren't known. */
  members: readonly string[] | undefined;
}

export const emptyFolder: FolderValues = {
  ...defaultWorkingTime,
  name: '',
  avatarLocal: [],
  greetings: [],
  members: [],
};

/** `ownCountry` stands in while the folder has no working time. */
export function folderValues(
  folder: Partial<FolderRecord> | undefined,
  members: readonly string[] | undefined,
  ownCountry: string | undefined,
): FolderValues {
  const isOnWorkingTime = !!folder?.settings?.has_check_working_time;
  const hours = folder?.settings?.working_times?.[0];
  return {
    ...emptyFolder,
    name: folder?.name ?? '',
    greetings: (folder?.suggestions ?? []).map(text => ({ text })),
    members,
    isOnWorkingTime,
    startTime: hours?.start_time || START_TIME,
    endTime: hours?.end_time || END_TIME,
    country: (isOnWorkingTime && countryOfHours(hours)) || ownCountry,
  };
}

/** Blank greetings are dropped when the folder is saved, unless that would leave none. */
export const isGreetingValid = (text: string, { greetings }: Pick<FolderValues, 'greetings'>) =>
  text !== '' && greetings.some(greeting => greeting.text.trim());

export const folderRequest = (values: FolderValues): FolderRequest => ({
  name: values.name,
  members: values.members,
  suggestions: values.greetings.map(({ text }) => text.trim()).filter(Boolean),
  settings: workingTimeSettings(values),
});

/** The chooser lists only friends, so it says nothing about the other consultants: they stay. */
export const withChosenFriends = (
  members: readonly string[],
  friends: readonly string[],
  chosen: readonly string[],
) => [...new Set([...members.filter(id => !friends.includes(id)), ...chosen])];
