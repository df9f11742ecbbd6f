/*
 * Shows a horizontal strip of suggested people under a title, with a button that leads to the full
 * list. The hook supplies the profiles and the loading flag, and the two are looked at separately:
 * blank tiles stand in while loading, and the list appears as soon as there is at least one
 * profile. With neither, only the title row and the divider remain. A press on a person opens
 * their profile.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyFlatList } from '@/core/ui/lists/MyFlatList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';
import type { ProfileItem } from '../data/observeProfiles';
import { getUserId } from '../functions/rowPerson';
import { useFetchFriendSuggestion } from '../hooks/useFetchFriendSuggestion';
import { getUserAvatar } from './getUserAvatar';

/** The strip is a first glance; all suggestions have a screen of their own. */
const SHOWN = 15;
/**
 * Shared by the real pictures and the blank ones, so that a tile keeps its size when its picture
 * comes.
 */
const AVATAR = normalize(48);

/**
 * Kept outside the components, since it needs nothing from a render; the profile screen finds the
 * person by this id alone.
 */
const openProfile = (userId: string) => navigate(ScreenConstant.PROFILE_SCREEN, { userId });

/**
 * The id comes from getUserId rather than from the row's own `id`, which serves only as the key in
 * the list. Name and picture are likewise worked out by helpers from the profile row.
 */
const Suggestion = ({ profile }: { profile: ProfileItem }) => (
  <MyTouchableOpacity style={styles.person} onPress={() => openProfile(getUserId(profile))}>
    <MyAvatar source={getUserAvatar(profile.user)} size={AVATAR} />
    <MyTextXs autolink={false} numberOfLines={1}>
      {getFriendshipName(profile)}
    </MyTextXs>
  </MyTouchableOpacity>
);

/** People whom the person may know. */
export function FriendSuggestionComponent({ style }: { style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation();
  // The hook gives back all that it has; the cut to the first ones happens below. Of 40 profiles
  // 15 are shown, of 6 all 6.
  const { profiles, isLoading } = useFetchFriendSuggestion();
  const { color } = useTheme();
  // While loading, four blank tiles use the same `person` style as the real ones. The single space
  // in each is there for its line height: without it the blank tiles would be lower than those
  // with a name, and the content beneath would move when the people arrive.
  return (
    <View style={style}>
      <View style={styles.title}>
        <MyTextBoldSm role="heading" numberOfLines={1} style={globalStyles.fill}>
          {t('title_friend_suggestion')}
        </MyTextBoldSm>
        <MyPrimaryTextButton
          title={t('btn_app_view_all')}
          onPress={() => navigate(ScreenConstant.FRIEND_SUGGESTION_SCREEN)}
        />
      </View>
      {isLoading && (
        <View style={[styles.people, styles.waiting]}>
          {[1, 2, 3, 4].map(place => (
            <View key={place} style={styles.person}>
              <View style={[styles.blank, { backgroundColor: color.interface[20] }]} />
              <MyTextXs> </MyTextXs>
            </View>
          ))}
        </View>
      )}
      {profiles.length > 0 && (
        <MyFlatList
          horizontal
          showsHorizontalScrollIndicator={false}
          data={profiles.slice(0, SHOWN)}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => <Suggestion profile={item} />}
          contentContainerStyle={styles.people}
        />
      )}
      <MyDivider />
    </View>
  );
}

/**
 * `people` serves both the blank row and the list's content, so the first real tile lands where
 * the first blank one stood. A change to its padding or to the width of `person` therefore reaches
 * both.
 */
const styles = StyleSheet.create({
  title: {
    minHeight: normalize(36),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.md,
  },
  people: { paddingHorizontal: Spacing.xs, paddingBottom: Spacing.xs },
  /** The places of the first ones, so that the list below doesn't jump when they come. */
  waiting: { flexDirection: 'row' },
  blank: { width: AVATAR, height: AVATAR, borderRadius: normalize(18) },
  person: { width: normalize(70), alignItems: 'center', gap: Spacing.xxs, paddingHorizontal: Spacing.xxxs },
});
