import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyPagedList } from '@/core/ui/lists/MyPagedList';
import { Spacing } from '@/core/ui/sizes';
import { MyTabView } from '@/core/ui/tabs/MyTabView';
import { MyTextBoldSm } from '@/core/ui/text/textVariants';
import { MessageType } from '@/features/chat/constants/messageTypes';
import { CreateMemoIcon } from '../components/CreateMemoIcon';
import { ShareItemComponent } from '../components/ShareItemComponent';
import { ShareMessageBottomComponent } from '../components/ShareMessageBottomComponent';
import type { ShareMessageScreenParams } from '../data/shareParams';
import { isTabFor, screenStart } from '../functions/screenStart';
import { useShareTargets } from '../hooks/useShareTargets';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SHARE_MESSAGE_SCREEN]: ShareMessageScreenParams;
  }
}

function CreateRow({ onCreateSuccess }: { onCreateSuccess: () => void }) {
  const { t } = useTranslation();
  return (
    <MyTouchableOpacity
      onPress={() => navigate(ScreenConstant.CREATE_MEMO_SCREEN, { onCreateSuccess })}
      style={styles.create}
    >
      <CreateMemoIcon />
      <MyTextBoldSm>{t('btn_app_create')}</MyTextBoldSm>
    </MyTouchableOpacity>
  );
}

/** The share sheet as a whole screen, with a search field. */
export function ShareMessageScreen() {
  const params = useRouteParams(ScreenConstant.SHARE_MESSAGE_SCREEN);
  const { groupId, link, folderId, message, isShareToMemo } = params;
  const { t } = useTranslation();
  const [textSearch, setTextSearch] = useState('');
  const { tabs, tabId, isMemoTab, targets, isRead, selection, toggle, clear, selectTab } = useShareTargets(
    screenStart(params),
    textSearch,
  );
  useAnnouncedResults(textSearch, isRead ? targets.length : undefined);
  const isNote = message?.type === MessageType.EXTEND_MESSAGE;

  return (
    <TitledScreen title={t('title_share_messaqe')}>
      {!isShareToMemo && (
        <MyTabView
          filterTags={tabs.filter(({ type }) => isTabFor(message, type))}
          filterTag={tabId}
          onTabPress={selectTab}
          isFixed={isNote}
          tabSpacing={Spacing.md}
          contentContainerStyle={!isNote && styles.tabs}
        />
      )}
      <MySearch placeholder={t('title_app_search')} onTextChange={setTextSearch} style={styles.search} />
      <View style={globalStyles.fill}>
        {isRead && (
          <MyPagedList
            key={tabId}
            data={targets}
            extraData={selection}
            renderItem={({ item }) => (
              <ShareItemComponent
                group={item}
                isSelected={selection.some(({ id }) => id === item.id)}
                onSelectedItem={toggle}
              />
            )}
            ListHeaderComponent={isMemoTab && targets.length > 0 ? <CreateRow onCreateSuccess={clear} /> : null}
          />
        )}
      </View>
      <ShareMessageBottomComponent
        selectedItems={selection}
        selectedTabId={tabId}
        isMemoTab={isMemoTab}
        onRemoveItemSelected={toggle}
        groupId={groupId}
        link={link}
        folderId={folderId}
        message={message}
      />
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  tabs: { paddingHorizontal: Spacing.md },
  search: { marginVertical: Spacing.xxs },
  create: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
});
