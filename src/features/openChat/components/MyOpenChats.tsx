/*
 * Shows the joined open chats as a strip of cards below a header with two buttons. The rooms and
 * their setter come from useOpenChatRoom; the setter goes to useGroupDrop, whose handler runs when
 * a drag ends. A press on a card opens the room's posts.
 */
import CirclePlus from 'lucide-react-native/icons/circle-plus';
import VenetianMask from 'lucide-react-native/icons/venetian-mask';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { DraggableStrip } from '@/core/ui/drag/DraggableStrip';
import { Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { FolderTabType } from '@/features/chat/constants/folders';
import { OptionsArea } from '@/features/groups/components/OptionsArea';
import { TitleButton } from '@/features/groups/components/TabTitle';
import { useGroupDrop } from '@/features/groups/hooks/useGroupDrop';
import { openRoomPosts } from '../data/openChatRoutes';
import { useOpenChatRoom } from '../hooks/useOpenChatRoom';
import { MyOpenChatComponent } from './MyOpenChatComponent';

/**
 * Both header actions go through the login gate, which is handed the navigation as a callback
 * instead of finding it already done.
 */
const openProfiles = () => requireLoginAndRun(() => navigate(ScreenConstant.ANONYMOUS_PROFILE_SCREEN));
const createRoom = () => requireLoginAndRun(() => navigate(ScreenConstant.CREATE_OPEN_GROUP_SCREEN));

/** The person's own open chats, as cards. A long press opens a card's options, and dragging pins it. */
export function MyOpenChats() {
  const { t } = useTranslation();
  const { listOpenChatRoom, setGroupList } = useOpenChatRoom();
  // Ties the drop to the open-chat folder and to the setter of the very list that the strip shows.
  const drop = useGroupDrop(FolderTabType.OPEN_CHAT, setGroupList);
  // The strip's `drag` goes both to the options area and to the card, because the card has a
  // touchable of its own that takes the long press. The press handler ignores the id that the card
  // passes, as openRoomPosts takes the whole room.
  return (
    <View role="group" aria-label={t('title_my_open_chat')}>
      <View style={styles.header}>
        <TitleButton Icon={VenetianMask} label={t('title_anonymous_profile_screen')} onPress={openProfiles} />
        <MyTextBold numberOfLines={1} style={styles.title}>
          {t('title_my_open_chat')}
        </MyTextBold>
        <TitleButton Icon={CirclePlus} label={t('label_open_chat_new')} onPress={createRoom} />
      </View>
      <DraggableStrip
        data={listOpenChatRoom}
        keyExtractor={({ id }) => id}
        inset={Spacing.xsm}
        onDragEnd={drop}
        renderItem={({ item, drag, isActive }) => (
          <OptionsArea onOpen={drag} style={[styles.card, isActive && styles.lifted]}>
            <MyOpenChatComponent group={item} onPressGroupChat={() => openRoomPosts(item)} onLongPress={drag} />
          </OptionsArea>
        )}
      />
    </View>
  );
}

/**
 * Scaling doesn't change the layout, so the neighbours stay put: a box 120 wide is drawn 126 wide,
 * 3 more on each side. The white ground keeps what lies beneath a lifted card from showing
 * through.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: Spacing.xs },
  title: { flex: 1 },
  card: { paddingTop: Spacing.xls, paddingBottom: Spacing.sm },
  lifted: { backgroundColor: 'white', transform: [{ scale: 1.05 }] },
});
