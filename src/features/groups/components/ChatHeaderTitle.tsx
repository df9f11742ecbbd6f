/*
 * Renders the title bar of a chat folder: its name, and buttons that depend on which folder it is.
 * ChatHeaderTitle looks up the name among the tab folders, and Buttons picks the actions by
 * folderId. Search, new group and new memo first go through requireLoginAndRun, while share and
 * edit act directly.
 */
import MessageCirclePlus from 'lucide-react-native/icons/message-circle-plus';
import Search from 'lucide-react-native/icons/search';
import Settings from 'lucide-react-native/icons/settings';
import Share2 from 'lucide-react-native/icons/share-2';
import SquarePen from 'lucide-react-native/icons/square-pen';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { FolderTabType } from '@/features/chat/constants/folders';
import { onShareFolder } from '@/features/chat/data/sharing/shareChats';
import { useGroupFolder, useGroupFolders } from '@/features/chat/hooks/useGroupFolders';
import { SEARCH_TAB } from '@/features/friends/constants/searchTab';
import { CreateFolderScreenType } from '../constants/folders';
import { TabTitle, TitleButton } from './TabTitle';

/**
 * Names groups first and messages second as the search tabs to favour, as fits a search begun from
 * a list of chats.
 */
const search = () =>
  requireLoginAndRun(() =>
    navigate(ScreenConstant.COMBINE_SEARCH_SCREEN, { prioritySearch: [SEARCH_TAB.GROUPS, SEARCH_TAB.MESSAGES] }),
  );
const createGroup = () => requireLoginAndRun(() => navigate(ScreenConstant.CREATE_GROUP_SCREEN, {}));
/**
 * Opened without a groupId, the memo screen creates a memo instead of editing one.
 */
const createMemo = () => requireLoginAndRun(() => navigate(ScreenConstant.CREATE_MEMO_SCREEN, {}));

function Buttons({ folderId }: { folderId: string }) {
  const { t } = useTranslation();
  // Falls back to an object with just the id, so sharing still has something to work with before
  // the folder's record is found.
  const folder = useGroupFolder(folderId) ?? { id: folderId };
  const searchButton = <TitleButton Icon={Search} label={t('title_app_search')} onPress={search} />;
  const edit = () =>
    navigate(ScreenConstant.CREATE_FOLDER, { groupId: folderId, screenType: CreateFolderScreenType.EDIT });
  // folderId is either one of the fixed FolderTabType values or the id of a single folder. Each
  // fixed tab needs its own case, or it would get the share and edit buttons of the default.
  switch (folderId) {
    // This tab shows its title with no buttons at all.
    case FolderTabType.OPEN_CHAT:
      return null;
    case FolderTabType.CHANNEL_DEFAULT:
      return (
        <>
          {searchButton}
          <TitleButton Icon={MessageCirclePlus} label={t('title_group_create')} onPress={createGroup} />
        </>
      );
    case FolderTabType.CHANNEL_INDEX:
      return (
        <>
          {searchButton}
          <TitleButton Icon={SquarePen} label={t('label_chat_new_memo')} onPress={createMemo} />
        </>
      );
    // Share and edit concern one particular folder, so they appear here and not on the fixed tabs.
    default:
      return (
        <>
          <TitleButton Icon={Share2} label={t('title_share_folder')} onPress={() => onShareFolder(folder)} />
          <TitleButton Icon={Settings} label={t('title_edit_folder')} onPress={edit} />
        </>
      );
  }
}

/** A folder's name and its buttons. */
export function ChatHeaderTitle({ folderId }: { folderId: string }) {
  // Tabs are matched by type, which is compared with the same folderId that Buttons switches on.
  // With no match the title is empty, but the buttons still show.
  const tab = useGroupFolders().tabFolders.find(({ type }) => type === folderId);
  return (
    <TabTitle title={tab?.name ?? ''}>
      <Buttons folderId={folderId} />
    </TabTitle>
  );
}
