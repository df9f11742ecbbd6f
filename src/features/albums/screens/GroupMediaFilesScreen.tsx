/*
 * Frames the media, file and link tabs of a chat and takes over the way back. The header's back
 * button and the system's back action share one function, so both lead to the same place. The tabs
 * are keyed by group, so another group starts them afresh.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { getUid } from '@/core/storage/signInKeys';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { navigateToOptionChat } from '@/features/chat/data/opening/openChat';
import { MediaFileLinkComponent } from '../components/MediaFileLinkComponent';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.GROUP_MEDIA_FILES_SCREEN]: { groupId: string; tabIndex?: number; messageId?: number | string };
  }
}

/** A chat's stored media. Back always leads to the chat's option page, also when the room opened this screen. */
export function GroupMediaFilesScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.GROUP_MEDIA_FILES_SCREEN, 'groupId');

  // The result is for the back handler: true means that the press was dealt with. Without
  // parameters there is no chat to go to, so it returns false and leaves the press to the default
  // handling.
  function leave() {
    if (params) navigateToOptionChat({ groupId: params.groupId, userId: getUid() });
    return !!params;
  }

  useBackHandlerWhenFocused(leave);
  return (
    <ChatPage groupId={params?.groupId}>
      <TitledScreen title={t('title_group_media_files')} onLeftPress={leave}>
        {params && <MediaFileLinkComponent key={params.groupId} {...params} />}
      </TitledScreen>
    </ChatPage>
  );
}
