import { useEffect } from 'react';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useAuth } from '@/core/store/useAuth';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { fetchFolderList } from '@/features/chat/data/folders/fetchFolders';
import { GroupListHeader } from '../components/GroupListHeader';
import { PagerViewContent } from '../components/PagerViewContent';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** `folderId` shows that folder's page, without selecting its tab. */
    [ScreenConstant.CHAT_TAB_SCREEN]: { folderId?: string; scrollToTop?: boolean };
  }
}

/** The chat tab: the page of one folder, above the bar of all folders. */
export function ChatListScreen() {
  const { color } = useTheme();
  const isSignedIn = useAuth();
  useEffect(() => void fetchFolderList(), [isSignedIn]);
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary, paddingBottom: 0 }}>
      <PagerViewContent />
      <GroupListHeader />
    </MySafeAreaView>
  );
}
