import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import type { MapPost } from '@/core/network/answers/map';
import { isMe } from '@/core/storage/signInKeys';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { navigateToChatCS } from '@/features/chat/data/opening/openChat';

type Post = Pick<MapPost, 'id' | 'enable_type_tag' | 'creator_id' | 'channel_id'>;

export const canChatWithSeller = (post: Post) => !!post.enable_type_tag && !isMe(post.creator_id);

/** Opens a chat about what the post offers. */
export function ChatWithSeller({ post }: { post: Post }) {
  const { t } = useTranslation();
  const openChat = () => void navigateToChatCS({ folder_id: post.channel_id ?? '', postId: post.id });
  return (
    <MyPrimaryTextButton
      title={t('btn_map_post_detail_chat_with_creator')}
      onPress={() => requireLoginAndRun(openChat)}
    />
  );
}
