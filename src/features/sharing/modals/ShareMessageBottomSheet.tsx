import CalendarPlus from 'lucide-react-native/icons/calendar-plus';
import Search from 'lucide-react-native/icons/search';
import Share2 from 'lucide-react-native/icons/share-2';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyFlatList } from '@/core/ui/lists/MyFlatList';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal, openModal } from '@/core/ui/modals/modalRegistry';
import { HeaderSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTabView } from '@/core/ui/tabs/MyTabView';
import { MyTextMedium, MyTextMediumSm, MyTextSmGray, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { fetchLinksData } from '@/core/utils/linkPreview';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import { MessageType } from '@/features/chat/constants/messageTypes';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import type { FolderTab } from '@/features/chat/functions/folderTabs';
import { getAttachments } from '@/features/messages/functions/attachments';
import { getActionText } from '@/features/messages/functions/translatedTexts';
import { showAddTaskPopup } from '@/features/planner/components/showAddTaskPopup';
import { CreateMemoIcon } from '../components/CreateMemoIcon';
import { SendButtons } from '../components/SendButtons';
import { MEMO_CELL_WIDTH, ShareItemComponent } from '../components/ShareItemComponent';
import type { ShareMessageSheetParams } from '../data/shareParams';
import { editBeforeSend, shareAsPost, shareTo } from '../data/shareRun';
import { shareToOtherApp } from '../data/shareToOtherApp';
import { showTarget } from '../data/showTarget';
import { contentOf, takesPosts } from '../functions/sharedCopies';
import { useShareTargets } from '../hooks/useShareTargets';

/** The screen that created a memo chat is still closing, and that would close the sheet again. */
const REOPENING_DELAY = 100;
const ICON = normalize(24);

const close = () => closeModal(ModalName.SHARE_MESSAGE_SHEET);

function Header({ onSearch }: { onSearch: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={styles.header}>
      <MyTextMedium role="heading" numberOfLines={1} style={globalStyles.fill}>
        {t('title_app_modal_optional')}
      </MyTextMedium>
      <MyTouchableOpacity aria-label={t('title_app_search')} hitSlop={hitSlop} onPress={onSearch}>
        <Search size={ICON} color={color.interface[80]} />
      </MyTouchableOpacity>
      <MyTouchableOpacity aria-label={t('btn_qr_code_popup_close')} hitSlop={hitSlop} onPress={close}>
        <X size={ICON} color={color.interface[80]} />
      </MyTouchableOpacity>
    </View>
  );
}

function SheetTab({ tab, isSelected }: { tab: FolderTab; isSelected: boolean }) {
  const { color } = useTheme();
  const ink = isSelected ? color.primary : color.text[60];
  return (
    <View style={[styles.tab, { borderColor: isSelected ? color.primary : 'transparent' }]}>
      <ChatIcon name={tab.icon} size={normalize(16)} color={ink} />
      <MyTextMediumSm autolink={false} numberOfLines={1} style={[styles.tabName, { color: ink }]}>
        {tab.name}
      </MyTextMediumSm>
    </View>
  );
}

function CreateCell({ isDisabled, onPress }: { isDisabled: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  return (
    <View style={isDisabled && styles.disabled}>
      <MyTouchableOpacity disabled={isDisabled} onPress={onPress} style={styles.largeButton}>
        <CreateMemoIcon />
        <MyTextXs numberOfLines={2} style={styles.label}>
          {t('title_create_announcement')}
        </MyTextXs>
      </MyTouchableOpacity>
    </View>
  );
}

function LargeButton({ icon: Icon, title, onPress }: { icon: typeof X; title: string; onPress: () => void }) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity onPress={onPress} style={styles.largeButton}>
      <View style={[styles.circle, { backgroundColor: color.primaryLight }]}>
        <Icon size={normalize(22)} color={color.primary} />
      </View>
      <MyTextXs numberOfLines={2} style={styles.label}>
        {title}
      </MyTextXs>
    </MyTouchableOpacity>
  );
}

/** Forwards a message or a link to chats and friends, or hands it to the planner or another app. */
export function ShareMessageBottomSheet({ visible, ...params }: ShareMessageSheetParams & { visible?: boolean }) {
  const { groupId, link, folderId, message, otherApp } = params;
  const { t } = useTranslation();
  const { color } = useTheme();
  const { tabs, tabId, isMemoTab, targets, isRead, selection, toggle, selectTab } = useShareTargets({
    tabId: message?.type === MessageType.EXTEND_MESSAGE ? undefined : params.tabId,
  });
  const content = contentOf(message);
  const text = link || content.message;

  async function send() {
    if (isMemoTab)
      return editBeforeSend(selection, { groupId, link, message }, ({ id }) => navigateToChat({ groupId: id }));
    const found = await fetchLinksData(text);
    await shareTo(selection, { message, text, preview: found.url ? found : undefined }, ({ id }) =>
      showTarget(id, otherApp),
    );
  }
  function createMemo() {
    const reopen = () => openModal(ModalName.SHARE_MESSAGE_SHEET, { groupId, tabId, link, message, otherApp });
    navigate(ScreenConstant.CREATE_MEMO_SCREEN, { onCreateSuccess: () => void setTimeout(reopen, REOPENING_DELAY) });
  }
  function openScreen() {
    const picked = { previousSelectedItems: selection, previousSelectedTabId: tabId };
    push(ScreenConstant.SHARE_MESSAGE_SCREEN, {
      groupId,
      link,
      folderId,
      message,
      ...picked,
    });
  }
  async function toOtherApp() {
    if (await shareToOtherApp(message, link)) close();
  }
  function toPlanner() {
    close();
    showAddTaskPopup(t, { content: text, title: content.title, files: getAttachments(content) }, true);
  }

  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={t('title_share_messaqe')}
      componentContent={
        <View style={styles.panel}>
          <Header onSearch={openScreen} />
          <MyTabView
            filterTags={tabs}
            filterTag={tabId}
            onTabPress={selectTab}
            isFixed={false}
            renderTab={(tab, isSelected) => <SheetTab tab={tab} isSelected={isSelected} />}
          />
          <MyFlatList
            key={tabId}
            horizontal
            data={targets}
            extraData={selection}
            keyExtractor={({ id }) => id}
            renderItem={({ item }) => (
              <ShareItemComponent
                isBottomSheet
                group={item}
                isSelected={selection.some(({ id }) => id === item.id)}
                onSelectedItem={toggle}
              />
            )}
            ListHeaderComponent={
              isMemoTab && targets.length > 0 ? (
                <CreateCell isDisabled={selection.length > 0} onPress={createMemo} />
              ) : null
            }
            ListEmptyComponent={
              isRead ? <MyTextSmGray style={styles.empty}>{t('title_app_empty')}</MyTextSmGray> : null
            }
            contentContainerStyle={styles.targets}
          />
          <View style={[styles.bar, { borderColor: color.interface[30] }]}>
            {selection.length > 0 ? (
              <SendButtons
                onSend={() => void send()}
                onPost={takesPosts(tabId) ? () => shareAsPost(selection, message, getActionText(message)) : undefined}
              />
            ) : (
              <View style={styles.largeButtons}>
                <LargeButton icon={Share2} title={t('title_share_other_app')} onPress={() => void toOtherApp()} />
                <LargeButton icon={CalendarPlus} title={t('title_bottom_sheet_share_planner')} onPress={toPlanner} />
              </View>
            )}
          </View>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  panel: { height: normalize(355), flexShrink: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xl,
    height: HeaderSize,
    marginTop: Spacing.xls,
    paddingHorizontal: Spacing.md,
  },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xls,
    height: normalize(44),
    paddingHorizontal: Spacing.md,
    borderBottomWidth: 2,
  },
  tabName: { maxWidth: normalize(140) },
  targets: { flexGrow: 1, paddingHorizontal: Spacing.xs, paddingTop: Spacing.xsl },
  empty: { flex: 1, textAlign: 'center' },
  bar: { height: normalize(112), justifyContent: 'center', borderTopWidth: StyleSheet.hairlineWidth },
  largeButtons: { flexDirection: 'row', justifyContent: 'space-evenly' },
  largeButton: { width: MEMO_CELL_WIDTH, alignItems: 'center', gap: Spacing.xls },
  circle: { ...globalStyles.center, width: normalize(48), height: normalize(48), borderRadius: normalize(24) },
  label: { textAlign: 'center' },
  disabled: { opacity: 0.5 },
});
