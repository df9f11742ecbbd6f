/*
 * Lets a person tick friends to make up a list of watchers, starting from the list the caller
 * passes in. The friends go through one pipeline on every render: filtered by the search text,
 * grouped into lettered sections, then flattened so that headings and friends share one list. The
 * checkboxes and the bottom bar change the same `chosen` state through `toggle`, so both show one
 * selection. Nothing reaches the caller until the submit, which hands over the whole selection and
 * goes back.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { PlannerWatcher } from '@/core/network/answers/planner';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MyList } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { useFriendList } from '@/features/friends/hooks/useFriendList';
import { ProfileSelectedBottomComponent } from '@/features/groups/components/ProfileSelectedBottomComponent';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { findPeople, groupByLetter, isChosen, toggleWatcher } from '../functions/friendSections';

/**
 * Without `selectedMembers` the selection starts empty, and without `callback` a submit only goes
 * back.
 */
interface AddMemberProps {
  selectedMembers?: readonly PlannerWatcher[] | null;
  callback?: (watchers: readonly PlannerWatcher[]) => void;
}

/**
 * A string is a section's letter, an object is a friend. The list tells them apart by `typeof` for
 * its keys, its item types and its drawing.
 */
type Row = string | ProfileItem;

/** The name of a new friend may still be on its way. */
const asWatcher = ({ id, user }: ProfileItem) => ({ id, user: user ?? { id } }) as PlannerWatcher;

/**
 * The picture and name open the profile, and the checkbox is a target of its own beside them, so a
 * tap on the person leaves the selection alone. The profile is opened by `user_id`, or by `id` if
 * that is empty.
 */
function FriendRow({ friend, isTicked, onToggle }: { friend: ProfileItem; isTicked: boolean; onToggle: () => void }) {
  const name = getUserDisplayName(friend.user);
  return (
    <View style={styles.row}>
      <MyTouchableOpacity
        style={styles.person}
        onPress={() => push(ScreenConstant.PROFILE_SCREEN, { userId: friend.user_id || friend.id })}
      >
        <MyAvatar source={getUserAvatar(friend.user)} />
        <MyTextSm autolink={false} numberOfLines={1} style={globalStyles.fill}>
          {name}
        </MyTextSm>
      </MyTouchableOpacity>
      <MyCheckbox aria-label={name} isChecked={isTicked} onClick={onToggle} style={styles.box} />
    </View>
  );
}

/** Chooses an item's watchers among the person's friends. */
export function VereriziAddMemberComponent({ selectedMembers, callback }: AddMemberProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const { friends, isRead, fetchFriendList } = useFriendList(false);
  // The prop is read on the first render only, so a later `selectedMembers` doesn't replace what
  // has been ticked here.
  const [chosen, setChosen] = useState<readonly PlannerWatcher[]>(selectedMembers ?? []);
  const [text, setText] = useState('');
  const found = findPeople(friends, text);
  // Until the friends are read the count is undefined and not 0, so an unfinished read isn't
  // passed on as a search without results.
  useAnnouncedResults(text, isRead ? found.length : undefined);
  const sections = groupByLetter(found);
  // A section A with Ann and Abe and a section B with Bo become five rows: A, Ann, Abe, B, Bo. The
  // cast widens the one-letter array, so that friends can be joined to it.
  const rows = sections.flatMap(({ letter, friends }) => [letter as Row].concat(friends));
  // The updater works on the latest selection, so two quick taps before a render both count.
  const toggle = (entry: PlannerWatcher) => setChosen(now => toggleWatcher(now, entry));

  // A search narrows the rows but not `chosen`, so friends ticked earlier are handed over even
  // while the text hides them.
  function submit() {
    callback?.(chosen);
    goBack();
  }

  // The ticks aren't part of `rows`, so `extraData` tells the list to redraw when they change. The
  // empty screen waits for the friends to be read; after that it also appears if a search finds
  // nobody.
  return (
    <View style={globalStyles.fill}>
      <MySearch placeholder={t('hint_add_member_to_group_chat')} onTextChange={setText} />
      <MyList
        data={rows}
        extraData={chosen}
        keyExtractor={row => (typeof row === 'string' ? row : row.id)}
        getItemType={row => typeof row}
        refreshControl={<Refresher refreshing={false} onRefresh={() => void fetchFriendList()} />}
        empty={isRead ? <EmptyScreen /> : undefined}
        renderItem={({ item }) =>
          typeof item === 'string' ? (
            <MyTextBoldSm autolink={false} style={[styles.letter, { color: color.text[60] }]}>
              {item}
            </MyTextBoldSm>
          ) : (
            <FriendRow
              friend={item}
              isTicked={isChosen(chosen, asWatcher(item))}
              onToggle={() => toggle(asWatcher(item))}
            />
          )
        }
      />
      <ProfileSelectedBottomComponent
        usersSelected={chosen}
        needShowBottomArrow
        onRemoveItemSelected={toggle}
        onSubmit={submit}
      />
    </View>
  );
}

/**
 * The row's height is fixed, and the person and the checkbox both fill it, so their tap targets
 * reach from its top to its bottom.
 */
const styles = StyleSheet.create({
  letter: { paddingHorizontal: Spacing.md, paddingTop: Spacing.sm, paddingBottom: Spacing.xxs },
  row: { flexDirection: 'row', alignItems: 'center', height: normalize(56), paddingStart: Spacing.md },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, height: '100%' },
  // The whole end of the row ticks the friend.
  box: { height: '100%', paddingHorizontal: Spacing.md },
});
