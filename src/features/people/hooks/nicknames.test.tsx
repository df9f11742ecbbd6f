/*
 * Mounts places of the app that show a person from a server's record, and checks that the nickname
 * stored on this device replaces the name in it. Each row of the table pairs the end of the test's
 * title with an element. The test stores Jack's row with the nickname "Captain", then gives the
 * map store and the mocked requests records that know only "Jack", mounts the element and waits
 * for the text.
 */
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, onTestFinished, test, vi } from 'vitest';
import { mapApi, socialApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { upsert } from '@/core/storage/database/operations';
import { userSchema } from '@/core/storage/tables/profiles';
import '@/core/storage/tables/schema';
import { MapImageInfoComponent } from '@/features/map/components/panels/MapImageInfoComponent';
import { getMapStore } from '@/features/map/data/mapStore';
import { MapMediaInfoScreen } from '@/features/mapAlbums/screens/MapMediaInfoScreen';
import { PostCommentItem } from '@/features/mapPosts/components/PostCommentItem';
import { UserPostView } from '@/features/mapPosts/components/UserPostView';
import { MapPostOriginInfo } from '@/features/media/components/preview/originRows';
import { DetailWatchers } from '@/features/plannerEditor/components/DetailWatchers';
import { EventPostCreatorComponent } from '@/features/posts/components/EventPostCreatorComponent';
import { MyAvatarUser } from '@/features/posts/components/MyAvatarUser';
import { ProfileVisitorRecentlyScreen } from '@/features/profiles/screens/ProfileVisitorRecentlyScreen';
import { VisitorMessagesScreen } from '@/features/profiles/screens/VisitorMessagesScreen';
import { mount, waitToSee } from '@tests/helpers/mount';

// Vitest hoists this call above the imports, so the factory has to import React Native itself.
vi.mock('@shopify/flash-list', async () => ({ FlashList: (await import('react-native')).FlatList }));
vi.mock('@/core/navigation/useRouteParams', () => ({ useRouteParams: () => ({ userId: 'me', fileId: 'view' }) }));

/**
 * Jack as a server's record has him, without a nickname: "Captain" can come only from the stored
 * row.
 */
const jack = { id: 'jack', name: 'Jack' };
/**
 * With initial metrics, SafeAreaProvider renders its children at once instead of waiting for a
 * native measurement.
 */
const metrics = { insets: { top: 0, bottom: 0, left: 0, right: 0 }, frame: { x: 0, y: 0, width: 390, height: 844 } };

test.each([
  ['writes on the map', <UserPostView key="" user={jack} />],
  ['is answered there', <PostCommentItem key="" postId="lake" commentId="answer" needSpacing />],
  [
    'has a picture there',
    <MapImageInfoComponent key="" item={{ id: 'view', post_id: 'lake' }} hideDetailInfo={() => {}} />,
  ],
  ['has posted an opened picture', <MapPostOriginInfo key="" mapFile={{ post_id: 'lake', creator: jack }} />],
  ['took a picture of a place', <MapMediaInfoScreen key="" />],
  ['likes a post', <MyAvatarUser key="" item={jack} members={[]} />],
  ['comments on one', <EventPostCreatorComponent key="" user={jack} comment={{ id: 'c' }} members={[]} />],
  ['is invited to a task', <DetailWatchers key="" watchers_data={{ watchers: [{ id: 'jack', user: jack }] }} />],
  ['has visited the profile', <ProfileVisitorRecentlyScreen key="" />],
  ['has signed the guestbook', <VisitorMessagesScreen key="" />],
])('a friend who %s has the name that this person has given them', async (_, place) => {
  await database.write(upsert(userSchema, [{ id: 'jack', name: 'Jack', nick_name: 'Captain' }]));
  // These ids must match the `postId` and `commentId` of the PostCommentItem row above.
  getMapStore().createOrUpdateComment('lake', [{ id: 'answer', reply_to: { id: 'question', creator: jack } }]);
  vi.spyOn(mapApi, 'fetchPostDetail').mockResolvedValue({ post: { id: 'lake', creator: jack } });
  vi.spyOn(mapApi, 'fetchMapMediaInfo').mockResolvedValue({ media: { captured_by: jack } });
  vi.spyOn(socialApi, 'visitProfileList').mockResolvedValue({ view_logs: [{ viewer_user: jack }] });
  vi.spyOn(socialApi, 'visitorMessageList').mockResolvedValue({ messages: [{ content: 'Hello', from_user: jack }] });
  const { unmount } = await mount(<SafeAreaProvider initialMetrics={metrics}>{place}</SafeAreaProvider>);
  // Registered before the expectations, so that a failing case is unmounted too: all cases share
  // one `document.body`.
  onTestFinished(unmount);
  await waitToSee(() => expect(document.body.textContent).toContain('Captain'));
  // Asked only after the wait, since "Jack" may stand there until the stored row has been read.
  expect(document.body.textContent).not.toContain('Jack');
});
