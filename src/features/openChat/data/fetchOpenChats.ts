import { eq } from 'drizzle-orm';
import type { GroupRecord } from '@/core/network/answers/groups';
import { asFailure } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { getUid, isLoggedApp } from '@/core/storage/signInKeys';
import { profileSchema } from '@/core/storage/tables/profiles';
import { store } from '@/core/store/store';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import type { CountryCodes } from '@/features/addresses/functions/countryList';
import { groupAnswerOrder, storeAnsweredGroups } from '@/features/chat/data/groups/groupAnswers';
import { GroupTopicType } from '../constants/groupTopicType';

/** Fetches and stores the open chats that the person has joined. */
export async function fetchMyOpenChatRoom(showsLoading = false): Promise<void> {
  if (!isLoggedApp()) return;
  const [isWanted, askedAt] = [latest(), groupAnswerOrder.ask()];
  if (showsLoading) showLoading();
  try {
    const { groups } = await chatApi.fetchListOpenChatRoom();
    if (isWanted()) await storeAnsweredGroups(groups, askedAt);
  } catch (error) {
    if (isWanted()) showError(asFailure(error).message);
  } finally {
    if (showsLoading) hideLoading();
  }
}

/** The device's position, if the person shares it. Read for each request, so a switch that was just turned off counts. */
async function getSharedPosition() {
  const uid = getUid();
  const [profile] = uid ? await database.query(profileSchema, eq(profileSchema.user_id, uid)).fetch() : [];
  const position = profile?.settings?.enable_location_tracking ? store.getState().main.location : undefined;
  return position && { latitude: position.latitude, longitude: position.longitude };
}

export interface OpenChatSearch {
  keyword: string;
  topic: GroupTopicType | undefined;
  countries: CountryCodes;
}

/** One page of the popular open chats. They aren't stored. */
async function askForPage({ keyword, topic, countries }: OpenChatSearch, page: number, count: number) {
  const { groups } = await chatApi.fetchPopularOpenChat({
    keyword,
    topic: topic === GroupTopicType.ALL ? undefined : topic,
    countries,
    page_number: page,
    page_count: count,
    ...(await getSharedPosition()),
  });
  return groups;
}

/** Shows a failure in a toast, and rejects. */
export async function fetchPopularChat(
  search: OpenChatSearch,
  page: number,
  count: number,
): Promise<readonly GroupRecord[]> {
  try {
    return await askForPage(search, page, count);
  } catch (error) {
    showError(asFailure(error).message);
    throw error;
  }
}

/** The first `count` or more of them as they are now. Undefined if that failed, which isn't told. */
export async function fetchPopularChatAgain(search: OpenChatSearch, count: number) {
  const rooms = new Map<string, GroupRecord>();
  try {
    for (let page = DEFAULT_PAGE_NUMBER, isLast = false; !isLast && rooms.size < count; page++) {
      const known = rooms.size;
      for (const room of await askForPage(search, page, DEFAULT_PAGE_COUNT)) rooms.set(room.id, room);
      isLast = rooms.size < known + DEFAULT_PAGE_COUNT;
    }
    return [...rooms.values()];
  } catch {
    return undefined;
  }
}
