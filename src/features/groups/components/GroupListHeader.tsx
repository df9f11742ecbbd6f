import { useNavigation } from '@react-navigation/core';
import { useEffect, useEffectEvent, useState, type ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import type { OwnNavigation } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { saveLastChannelTabIndex } from '@/core/storage/settings';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { DraggableStrip } from '@/core/ui/drag/DraggableStrip';
import type { DragEnd } from '@/core/ui/drag/useDrag';
import { Spacing } from '@/core/ui/sizes';
import { EventType } from '@/core/ui/tabs/eventType';
import { MyTabView } from '@/core/ui/tabs/MyTabView';
import { myEmitter } from '@/core/utils/emitter';
import type { FolderTab } from '@/features/chat/functions/folderTabs';
import { useChatStore } from '@/features/chat/hooks/useChatStore';
import { useGroupFolders } from '@/features/chat/hooks/useGroupFolders';
import { TAB_LINE } from '../constants/colors';
import { SEARCH_GROUP_EVENT } from '../constants/tabEvents';
import { updatePinFolder } from '../data/folderActions';
import { getSavedTab, tabOrDefault } from '../hooks/useFolderTabs';
import { ExpiryBanner } from './ExpiryBanner';
import { GroupFolderTabItem } from './GroupFolderTabItem';

/** The tabs in the order of the last drag, until the stored folders change. */
function useDraggedTabs() {
  const stored = useGroupFolders().tabFolders;
  const { groupFolders } = useChatStore();
  const [dragged, setDragged] = useState<{ over: unknown; ids: readonly string[] }>();

  function onDragEnd(drop?: DragEnd<FolderTab>) {
    myEmitter.emit(EventType.DRAG_ITEM);
    if (!drop) return;
    const ids = drop.data.map(({ type }) => type);
    setDragged({ over: groupFolders, ids });
    // A guest has no account to save the order in.
    if (isLoggedApp()) void updatePinFolder(ids);
  }

  const tabs =
    dragged?.over === groupFolders ? dragged.ids.flatMap(id => stored.filter(({ type }) => type === id)) : stored;
  return { tabs, groupFolders, onDragEnd };
}

const TabStrip = (props: ComponentProps<typeof DraggableStrip<FolderTab>>) => (
  <DraggableStrip
    {...props}
    inset={Spacing.xsm}
    spacer={<View style={styles.line} />}
    onDragBegin={index => myEmitter.emit(EventType.DRAG_ITEM, index)}
  />
);

/** The bar of folder tabs under the pages. A long press lifts a tab, to drag it to another place. */
export function GroupListHeader() {
  const navigation = useNavigation<OwnNavigation<typeof ScreenConstant.CHAT_TAB_SCREEN>>();
  const { folderId: linkedId } = useRouteParams(ScreenConstant.CHAT_TAB_SCREEN);
  const { tabs, groupFolders, onDragEnd } = useDraggedTabs();
  const [chosenId, setChosenId] = useState(getSavedTab);
  const selectedId = tabOrDefault(tabs, chosenId);

  function select(tabId: string) {
    myEmitter.emit(EventType.SELECT_TO_CHANGE_TAB, { tabId });
    setChosenId(tabId);
    myEmitter.emit(SEARCH_GROUP_EVENT, { tabId: selectedId, text: '' });
    saveLastChannelTabIndex(tabId);
  }

  // Fetching the folders resets a saved tab whose folder is gone.
  const followSaved = useEffectEvent(() => {
    if (getSavedTab() !== chosenId) select(getSavedTab());
  });
  // oxlint-disable-next-line react/set-state-in-effect -- the tab was saved outside React
  useEffect(() => followSaved(), [groupFolders]);

  return (
    <View>
      <MyTabView
        filterTags={tabs}
        filterTag={selectedId}
        // While a link's folder is shown, the selected tab is the way back.
        distinctTab={!linkedId}
        isFixed={false}
        showIndicator={false}
        FlatListComponent={TabStrip}
        onDragEnd={onDragEnd}
        style={styles.bar}
        onTabPress={tabId => {
          // The folder of a link is shown only until the person chooses another.
          navigation.setParams({ folderId: undefined });
          select(String(tabId));
        }}
        renderTab={({ type, name, icon }, isSelected, isDragging, index) => (
          <GroupFolderTabItem
            folderId={type}
            name={name}
            icon={icon}
            isSelected={isSelected}
            isDragging={isDragging}
            isLastIndex={index === tabs.length - 1}
            isBeforeSelected={tabs[index + 1]?.type === selectedId}
          />
        )}
      />
      <ExpiryBanner folderId={selectedId} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { marginBottom: Spacing.xxs },
  line: { height: 1, backgroundColor: TAB_LINE },
});
