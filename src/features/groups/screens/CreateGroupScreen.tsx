import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getCountryCode } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { keyboard } from '@/core/platform/keyboard';
import type { UserModel } from '@/core/storage/tables/profiles';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { KeyboardAvoidingView } from '@/core/ui/layout/keyboardViews';
import { MyList } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextMediumSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showError } from '@/core/utils/feedback';
import { formatNumber } from '@/core/utils/number';
import { formatPhone } from '@/core/utils/phone';
import { GroupType } from '@/features/chat/constants/groupTypes';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { personSearch } from '@/features/friends/functions/typedForms';
import { useFriendList } from '@/features/friends/hooks/useFriendList';
import { useProfile } from '@/features/friends/hooks/useProfile';
import type { FileSelectedModel } from '@/features/media/functions/selectedFile';
import { getFriendshipName, getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { PictureButton } from '../components/PictureButton';
import { ProfileSelectedBottomComponent } from '../components/ProfileSelectedBottomComponent';
import { WorkingTimeFields } from '../components/WorkingTimeFields';
import { areAllSelected, isAmong, toggleAll, togglePerson } from '../functions/selectPeople';
import { defaultWorkingTime, workingTimeSettings } from '../functions/workingTimeSettings';
import { useCreateGroup } from '../hooks/useCreateGroup';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** `userId` is a friend to preselect. */
    [ScreenConstant.CREATE_GROUP_SCREEN]: { userId?: string };
  }
}

type Friend = ProfileItem & { user: UserModel };

const EMPTY = {
  /** Null until it is typed: the members' names stand in for it. */
  name: null as string | null,
  avatarLocal: [] as readonly FileSelectedModel[],
  hours: defaultWorkingTime,
  /** Their ids; null until somebody is chosen. */
  members: null as readonly string[] | null,
};

const hasUser = (friend: ProfileItem): friend is Friend => !!friend.user;

function FriendChoice({ friend, isChecked, onPress }: { friend: Friend; isChecked: boolean; onPress: () => void }) {
  return (
    <MyCheckbox
      type={TypeCheckBox.RECT}
      isChecked={isChecked}
      onClick={onPress}
      style={styles.friend}
      rightComponent={
        <View style={styles.person}>
          <MyAvatar source={getUserAvatar(friend.user)} />
          <View style={globalStyles.fill}>
            <MyTextMediumSm autolink={false} numberOfLines={1}>
              {getFriendshipName(friend)}
            </MyTextMediumSm>
            {friend.user.phone ? <MyTextXsGray autolink={false}>{formatPhone(friend.user.phone)}</MyTextXsGray> : null}
          </View>
        </View>
      }
    />
  );
}

/** The form for a new group chat: its name, picture, working time and members. */
export function CreateGroupScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { userId } = useRouteParams(ScreenConstant.CREATE_GROUP_SCREEN);
  const { createGroup } = useCreateGroup();
  const { friends, isRead, fetchFriendList } = useFriendList();
  const { profile } = useProfile(undefined, false);
  const keptAs = `group with ${userId ?? ''}`;
  const form = useCheckedForm(EMPTY, {}, { keptAs });
  const { name, avatarLocal, hours, members } = form.values;
  const [searchText, setSearchText] = useState('');

  const everybody = friends.filter(hasUser);
  const isFound = personSearch(searchText);
  const shown = everybody.filter(({ user }) => isFound([getUserDisplayName(user)], user.phone));
  useAnnouncedResults(searchText, isRead ? shown.length : undefined);
  const shownUsers = shown.map(({ user }) => user);
  const selected = members
    ? members.flatMap(id => everybody.find(({ user }) => user.id === id)?.user ?? [])
    : everybody.filter(({ id }) => id === userId).map(({ user }) => user);
  const select = (users: readonly UserModel[]) => form.change('members')(users.map(({ id }) => id));
  const workingTime = { ...hours, country: hours.country ?? getCountryCode(profile?.country) };

  function toggle(user: UserModel) {
    keyboard.dismiss();
    select(togglePerson(selected, user));
  }

  function submit() {
    if (selected.length === 0) return showError(t('error_create_group_fill'));
    void form.submit(() =>
      createGroup({
        group_type: GroupType.NORMAL,
        name: name ?? selected.flatMap(user => user.name || []).join(', '),
        members: selected.map(({ id }) => id),
        avatarLocal,
        settings: workingTimeSettings(workingTime),
        keptAs,
      }),
    );
  }

  const fields = (
    <>
      <View style={styles.naming}>
        <PictureButton
          size={normalize(64)}
          picked={avatarLocal[0]}
          onPicked={picture => form.change('avatarLocal')(picture ? [picture] : [])}
        />
        <TextInputView
          isNonMarginTop
          isBorderInput={false}
          placeholder={t('hint_group_name')}
          value={name ?? ''}
          onTextChanged={form.change('name')}
          style={styles.name}
          textInputStyle={{ fontSize: FontSizes.md }}
        />
      </View>
      <MyDivider isDark />
      <WorkingTimeFields values={workingTime} onChange={change => form.change('hours')({ ...hours, ...change })} />
      <MyDivider isDark />
      <MySearch
        placeholder={t('title_group_search_friend')}
        isTextBold={false}
        onTextChange={setSearchText}
        style={styles.search}
      />
      <View style={styles.all}>
        <MyCheckbox
          isChecked={areAllSelected(selected, shownUsers)}
          rightText={t('title_group_create_all')}
          rightTextStyle={{ marginStart: Spacing.sm }}
          onClick={() => select(toggleAll(selected, shownUsers, searchText !== ''))}
          style={[styles.friend, globalStyles.fill]}
        />
        <MyTextBoldSm autolink={false} style={{ color: color.primary }}>
          {formatNumber(selected.length)}
        </MyTextBoldSm>
      </View>
    </>
  );

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        hideLine
        title={t('title_group_create')}
        rightLabel={t('btn_app_save')}
        rightCustomComponent={<MyHeaderButtonSave />}
        onRightPress={submit}
      />
      <KeyboardAvoidingView behavior="height" style={globalStyles.fill}>
        <MyList
          data={shown}
          extraData={selected}
          keyExtractor={({ id }) => id}
          ListHeaderComponent={fields}
          refreshControl={<Refresher refreshing={false} onRefresh={() => void fetchFriendList()} />}
          empty={isRead ? <EmptyScreen /> : undefined}
          renderItem={({ item }) => (
            <FriendChoice friend={item} isChecked={isAmong(selected, item.user)} onPress={() => toggle(item.user)} />
          )}
        />
        <ProfileSelectedBottomComponent usersSelected={selected} onRemoveItemSelected={toggle} onSubmit={submit} />
      </KeyboardAvoidingView>
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  naming: { flexDirection: 'row', alignItems: 'center', padding: Spacing.md, paddingTop: Spacing.xs },
  name: { flex: 1, marginHorizontal: 0, marginStart: Spacing.xs },
  search: { marginTop: Spacing.xs },
  all: { flexDirection: 'row', alignItems: 'center', paddingEnd: Spacing.md },
  friend: { paddingStart: Spacing.sm, paddingEnd: Spacing.md, paddingVertical: Spacing.xs },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginStart: Spacing.sm },
});
