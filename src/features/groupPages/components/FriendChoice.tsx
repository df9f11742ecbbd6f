import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyPagedList } from '@/core/ui/lists/MyPagedList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { personSearch } from '@/features/friends/functions/typedForms';
import { ProfileSelectedBottomComponent } from '@/features/groups/components/ProfileSelectedBottomComponent';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';

interface FriendChoiceProps {
  /** Undefined until they are read. */
  friends: readonly ProfileItem[] | undefined;
  /** In the order in which they were chosen. */
  selection: readonly ProfileItem[];
  onChange: (selection: readonly ProfileItem[]) => void;
  onRefresh: () => void;
  onSubmit: () => void;
}

/** A screen for choosing several friends. */
export function FriendChoice({ friends, selection, onChange, onRefresh, onSubmit }: FriendChoiceProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const [query, setQuery] = useState('');
  const isFound = personSearch(query);
  const shown = friends?.filter(({ user }) => isFound([getUserDisplayName(user)], user?.phone));
  useAnnouncedResults(query, shown?.length);
  const isChosen = (friend: ProfileItem) => selection.some(({ id }) => id === friend.id);
  const onSelectMember = (friend: ProfileItem) =>
    onChange(isChosen(friend) ? selection.filter(({ id }) => id !== friend.id) : [...selection, friend]);

  return (
    <TitledScreen title={t('title_add_member_to_group_chat')}>
      <MySearch placeholder={t('hint_add_member_to_group_chat')} onTextChange={setQuery} />
      <MyPagedList
        data={shown}
        extraData={selection}
        emptyType={query ? EmptyScreenType.SEARCH : undefined}
        onRefresh={onRefresh}
        renderItem={({ item }) => (
          <MyCheckbox
            isChecked={isChosen(item)}
            onClick={() => onSelectMember(item)}
            style={styles.row}
            rightComponent={
              <View style={styles.person}>
                <MyAvatar source={getUserAvatar(item.user)} />
                <MyTextSm autolink={false} numberOfLines={1} style={styles.name}>
                  {getUserDisplayName(item.user)}
                </MyTextSm>
              </View>
            }
          />
        )}
      />
      {selection.length > 0 && (
        <MyTextSm style={styles.count}>
          {t('title_add_member_selected')}
          <MyTextBoldSm style={{ color: color.secondary }}>{` ${selection.length} `}</MyTextBoldSm>
          {t('title_add_member_people')}
        </MyTextSm>
      )}
      <ProfileSelectedBottomComponent
        usersSelected={selection}
        onRemoveItemSelected={onSelectMember}
        onSubmit={onSubmit}
      />
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  row: { height: normalize(56), paddingHorizontal: Spacing.sm },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginStart: Spacing.sm },
  name: { flexShrink: 1 },
  count: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
});
