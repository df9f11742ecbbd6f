/*
 * Decides what stands in place of an empty chat list: a sign-in prompt, a loading picture, a
 * failed request with retry, or a message suited to the folder. EmptyFolder checks useAuth and
 * mounts NoChats for a signed-in person. NoChats first asks useFirstPull whether the chats have
 * arrived, and speaks of an empty folder only when that says done.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getLastFetchGroup } from '@/core/storage/settings';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { useAuth } from '@/core/store/useAuth';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { SignInNeeded } from '@/core/ui/empty/SignInNeeded';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { Spacing } from '@/core/ui/sizes';
import { FolderTabType } from '@/features/chat/constants/folders';
import { fetchGroupList, firstPull } from '@/features/chat/data/groups/fetchGroups';
import { onCopyLink, onShareFolder } from '@/features/chat/data/sharing/shareChats';
import { useGroupFolder } from '@/features/chat/hooks/useGroupFolders';

function LinkButtons({ folderId }: { folderId: string }) {
  const { t } = useTranslation();
  // Copying and sharing can work from the id alone while the folder's record isn't found.
  const folder = useGroupFolder(folderId) ?? { id: folderId };
  return (
    <View style={styles.buttons}>
      <MyPrimaryButton
        title={t('btn_empty_group_folder_copy')}
        onPress={() => void onCopyLink(folder)}
        style={styles.button}
      />
      <MyPrimaryButton
        title={t('btn_empty_group_folder_share')}
        onPress={() => onShareFolder(folder)}
        style={styles.button}
      />
    </View>
  );
}

/** On a new device the folders are empty only because the chats haven't arrived yet. */
function useFirstPull() {
  const state = useStore(firstPull, pull => pull.state);
  // Chats count as missing when the person is logged in, the pull hasn't finished and no earlier
  // fetch is on record. A recorded fetch means the empty folder really is empty.
  const isMissing = isLoggedApp() && state !== 'done' && !getLastFetchGroup();
  // True just while no pull has begun. After a failure the state is set, so this is false and the
  // request isn't repeated by itself; the person has to press retry.
  const needsPull = isMissing && !state;
  useEffect(() => {
    if (needsPull) void fetchGroupList();
  }, [needsPull]);
  // With no state yet, the pull is about to start in the effect, so it already counts as running.
  // Otherwise the empty message would flash before the loading picture.
  return isMissing ? (state ?? 'running') : 'done';
}

/** A customer-service folder offers its link, which brings the customers. */
function NoChats({ folderId }: { folderId: string }) {
  const pull = useFirstPull();
  // Both pull checks come before the folder checks, so no folder claims to be empty while its
  // chats may still be on the way.
  if (pull === 'running') return <HomeLoading />;
  if (pull === 'failed') return <FailedRequest onRetry={() => void fetchGroupList()} />;
  if (folderId === FolderTabType.CHANNEL_DEFAULT) return <EmptyScreen />;
  if (folderId === FolderTabType.CHANNEL_INDEX) return <EmptyScreen type={EmptyScreenType.FOLDER_MYSELF} />;
  // Any folder other than the two fixed ones gets the link buttons, passed as a render function
  // that closes over folderId.
  const renderButtons = () => <LinkButtons folderId={folderId} />;
  return <EmptyScreen type={EmptyScreenType.FOLDER} customComponent={renderButtons} />;
}

/** What a folder without chats shows. The first pull begins when a guest signs in, with the list still open. */
export const EmptyFolder = ({ folderId }: { folderId: string }) =>
  useAuth() ? <NoChats folderId={folderId} /> : <SignInNeeded />;

/**
 * Both buttons have flex 1 and no side margins, so they share the row equally with the gap between
 * them. The negative top margin draws the row closer to the message above.
 */
const styles = StyleSheet.create({
  buttons: {
    flexDirection: 'row',
    alignSelf: 'stretch',
    gap: Spacing.sm,
    marginHorizontal: Spacing.md,
    marginTop: -Spacing.xsl,
  },
  button: { flex: 1, marginHorizontal: 0 },
});
