import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { inReadingOrder } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';
import { isMe } from '@/core/storage/signInKeys';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyPagedList } from '@/core/ui/lists/MyPagedList';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTabView, type Tab, type TabId } from '@/core/ui/tabs/MyTabView';
import { MyTextBoldSm, MyTextSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { getReactionDetail, getReactionTab, type ReactionRow } from '@/features/chat/functions/reactions';
import { useGroupMember, useMembers } from '@/features/chat/hooks/useMembers';
import { useMentioned } from '@/features/chat/hooks/useMentioned';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { inColor } from '../functions/reactionSummary';

interface ReactionDetailProps {
  visible?: boolean;
  /** Who gave each reaction. */
  reactions: Record<string, string[]>;
  groupId: string;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    ReactionDetailBottomSheet: ReactionDetailProps;
  }
}

const ALL = 'ALL';

const close = () => closeModal(ModalName.REACTION_DETAIL);

function ReactionDetailComponent({ row, groupId }: { row: ReactionRow; groupId: string }) {
  const { t } = useTranslation();
  // The person's own reaction names their account, also where they take part under an anonymous profile.
  const own = useMembers(isMe(row.userId) ? groupId : undefined).find(({ user }) => isMe(user?.original_id));
  const member = useGroupMember(groupId, row.userId) ?? own;
  // Whoever has taken another profile since is no member under this one.
  const former = useMentioned(member ? [] : [row.userId], []);
  const user = member?.user ?? former?.[0];
  const name = getUserDisplayName(user);
  return (
    <View style={styles.row}>
      <MyAvatar source={getImageUrl(user?.avatar)} size={normalize(40)} />
      <View style={globalStyles.fill}>
        <MyTextBoldSm autolink={false} numberOfLines={1}>
          {isMe(user?.original_id ?? row.userId) ? inReadingOrder([name, `(${t('title_friend_me')})`], ' ') : name}
        </MyTextBoldSm>
        <MyTextSmGray autolink={false} numberOfLines={1}>
          {`${inColor(row.emojis.join(''))} ${row.total}`}
        </MyTextSmGray>
      </View>
    </View>
  );
}

function ReactionTab({ tab, isSelected }: { tab: Tab; isSelected: boolean }) {
  const { color } = useTheme();
  const Name = isSelected ? MyTextBoldSm : MyTextSm;
  return (
    <View style={[styles.tab, isSelected && { backgroundColor: color.primaryLight }]}>
      <Name autolink={false}>{inColor(tab.name)}</Name>
    </View>
  );
}

/** Who has reacted to a message, and with what. */
export function ReactionDetailBottomSheet({ visible, reactions, groupId }: ReactionDetailProps) {
  const { t } = useTranslation();
  const [chosen, setChosen] = useState<TabId>(ALL);
  const tabs = getReactionTab(reactions).map(({ type, name }) => ({ type: type ?? ALL, name }));
  const rows = getReactionDetail(reactions, chosen === ALL ? null : String(chosen));
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={t('title_reaction_user')}
      componentContent={
        <>
          <MyModalHeader title={t('title_reaction_user')} needShortenTitle={false} onRightPress={close} />
          <MyTabView
            filterTags={tabs}
            filterTag={chosen}
            onTabPress={setChosen}
            isFixed={false}
            showIndicator={false}
            renderTab={(tab, isSelected) => <ReactionTab tab={tab} isSelected={isSelected} />}
            contentContainerStyle={styles.tabs}
          />
          <View style={styles.list}>
            <MyPagedList
              data={rows.map(row => ({ id: row.userId, row }))}
              renderItem={({ item }) => <ReactionDetailComponent row={item.row} groupId={groupId} />}
            />
          </View>
        </>
      }
    />
  );
}

const styles = StyleSheet.create({
  tabs: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  tab: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xls, borderRadius: Spacing.xl },
  list: { height: normalize(280), flexShrink: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
});
