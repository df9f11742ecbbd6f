/*
 * Lists suggested people, each with a button that sends a friend request and one that dismisses
 * the suggestion. Two sources run side by side: useProfileList gives the rows, while usePages
 * fetches the server's pages and keeps only a number for each place in them. PagedRows receives
 * both. Adding or dismissing somebody shortens the list of places and leaves profiles to the hook
 * that reads it.
 */
import UserRoundPlus from 'lucide-react-native/icons/user-round-plus';
import X from 'lucide-react-native/icons/x';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { usePages } from '@/core/ui/lists/usePages';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMediumXs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { PersonRow } from '@/features/friends/components/PersonRow';
import { fetchSuggestions } from '@/features/friends/data/fetchSuggestions';
import { addFriendRequest } from '@/features/friends/data/friendSteps';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { getUserId } from '@/features/friends/functions/rowPerson';
import { useProfileList } from '@/features/friends/hooks/useProfileList';
import { ProfileType } from '@/features/people/constants/profileType';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';
import { PagedRows } from '../components/PagedRows';
import { removeSuggestion } from '../data/removeSuggestion';
import { placesOnPage } from '../functions/placesOnPage';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.FRIEND_SUGGESTION_SCREEN]: NoParams;
  }
}

interface SuggestionProps {
  profile: ProfileItem;
  onAdd: () => void;
  onRemove: () => void;
}

/**
 * Draws one suggestion and leaves both actions to its parent, which knows the user id and the
 * pages. Each label for screen readers joins the action with the name, since the same two buttons
 * repeat on every row.
 */
function Suggestion({ profile, onAdd, onRemove }: SuggestionProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const name = getFriendshipName(profile);
  return (
    <PersonRow
      picture={getUserAvatar(profile.user)}
      onPress={() => push(ScreenConstant.PROFILE_SCREEN, { userId: getUserId(profile) })}
      texts={
        <>
          <MyTextBold autolink={false} numberOfLines={1}>
            {name}
          </MyTextBold>
          <MyTextXsGray numberOfLines={2}>{t('title_friend_suggestion_maybe_know')}</MyTextXsGray>
        </>
      }
    >
      <MyTouchableOpacity
        aria-label={`${t('btn_search_friend_add')}: ${name}`}
        style={[styles.add, { backgroundColor: color.primaryLight }]}
        onPress={onAdd}
      >
        <UserRoundPlus size={normalize(16)} color={color.primary} />
        <MyTextMediumXs numberOfLines={1} style={{ color: color.primary }}>
          {t('btn_search_friend_add')}
        </MyTextMediumXs>
      </MyTouchableOpacity>
      <MyIconButton
        aria-label={`${t('btn_app_delete')}: ${name}`}
        icon={<X size={normalize(18)} color={color.interface[60]} />}
        style={styles.remove}
        onPress={onRemove}
      />
    </PersonRow>
  );
}

/** People whom the person may know. */
export function FriendSuggestionScreen() {
  const { t } = useTranslation();
  // Until isRead is true the screen shows HomeLoading in place of the rows, so a list that has not
  // been read yet is not taken for an empty one.
  const { profiles, isRead } = useProfileList({ type: ProfileType.SUGGEST });
  // The people themselves are in the database, so only the places of the server's list are counted here.
  const pages = usePages<number>({
    // The page's people are not returned here: fetchSuggestions answers with a number or nothing,
    // and nothing counts as 0. placesOnPage turns that number into the entries that usePages
    // keeps.
    load: async (page, count) => placesOnPage(page, count, (await fetchSuggestions(page, count)) ?? 0),
    getId: place => place,
  });
  // Places are interchangeable, so the last one goes, whoever was added or dismissed: three places
  // become two. On an empty list slice(0, -1) gives an empty list again, so the count cannot fall
  // below zero.
  const dropPlace = () => pages.changeItems(places => places.slice(0, -1));

  // The place is dropped only after the request has succeeded; with a falsy answer the count stays
  // as it was.
  const add = async (uid: string) => {
    if (await addFriendRequest({ uid, source: 'PHONE' })) dropPlace();
  };
  // Unlike add, this does not wait: the place goes at once, and the outcome of removeSuggestion is
  // not used.
  const remove = (uid: string) => {
    void removeSuggestion(uid);
    dropPlace();
  };
  return (
    <TitledScreen title={t('title_search_friend_list_modal_filter_friend_suggestion')}>
      {isRead ? (
        <PagedRows
          rows={profiles}
          pages={pages}
          getId={({ id }) => id}
          renderItem={({ item }) => (
            <Suggestion
              profile={item}
              onAdd={() => void add(getUserId(item))}
              onRemove={() => remove(getUserId(item))}
            />
          )}
        />
      ) : (
        <HomeLoading />
      )}
    </TitledScreen>
  );
}

/**
 * The radius of the add button is half its height, 16 to 32 before scaling, which makes its ends
 * round.
 */
const styles = StyleSheet.create({
  add: {
    height: normalize(32),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    paddingHorizontal: Spacing.sm,
    borderRadius: normalize(16),
  },
  remove: { width: normalize(28), height: normalize(28), alignItems: 'center', justifyContent: 'center' },
});
