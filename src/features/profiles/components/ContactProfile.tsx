/*
 * Shows the profile of one member: head, phone number, mutual friends, a way to report them, and a
 * bar for calling or texting. Everything is derived from the profile that `useProfile` supplies,
 * and a loading page stands in until it is there. The visit is reported separately, without
 * waiting for the profile.
 */
import Flag from 'lucide-react-native/icons/flag';
import Phone from 'lucide-react-native/icons/phone';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { getCountryCode, getCountryName, getTimezoneByLanguage } from '@/core/i18n/countries';
import { getTargetLanguage } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';
import { interactions } from '@/core/platform/interactions';
import { globalStyles } from '@/core/ui/globalStyles';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MOBILE_WIDTH, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSmGray } from '@/core/ui/text/textVariants';
import { formatPhone } from '@/core/utils/phone';
import { RealtimeClockComponent, tintedTile } from '@/features/account/components/RealtimeClockComponent';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { ProfileType } from '@/features/people/constants/profileType';
import { getFriendshipName } from '@/features/people/functions/userDisplayName';
import { reportPerson } from '../data/reportPerson';
import { showPicture } from '../data/showPicture';
import { visitProfile } from '../data/visitProfile';
import { useEditNickname } from '../hooks/useEditNickname';
import { BlockedBand } from './BlockedBand';
import { ContactBar } from './ContactBar';
import { LoadingProfile } from './LoadingProfile';
import { MutualFriends } from './MutualFriends';
import { ProfileCard } from './ProfileCard';
import { ProfileHead } from './ProfileHead';
import { ProfileRow } from './ProfileRows';

/** Where the person's language is spoken, and what time it is there. */
function Home({ language }: { language: string }) {
  // Flag, name and clock all follow from the language, so they show where it is taken to be spoken
  // and not where the person is known to be.
  const code = getCountryCode(language);
  return (
    <View style={styles.home}>
      <CountryFlag code={code} width={normalize(21)} height={normalize(15)} />
      <MyTextSmGray numberOfLines={1} style={styles.country}>
        {getCountryName(code)}
      </MyTextSmGray>
      <RealtimeClockComponent timezone={getTimezoneByLanguage(language)} textStyle={tintedTile} />
    </View>
  );
}

/** A member whom the person has met in a group, with the ways to reach them. */
export function ContactProfile({ userId }: { userId: string }) {
  const { t } = useTranslation();
  const { profile, isLoading, fetchData } = useProfile(userId, false, true);
  // Gets `fetchData` so that the profile can be read again after the nickname has changed.
  const editNickname = useEditNickname(fetchData);
  // Put off so that the request doesn't compete with the opening of the page. It depends on
  // `userId` alone, so a profile that is read again doesn't count as another visit. What
  // `runAfter` returns becomes the effect's cleanup.
  useEffect(() => interactions.runAfter(() => void visitProfile(userId)), [userId]);

  const picture = getUserAvatar(profile?.user);
  // `||` also passes over an empty string: with '' on the user and '123' on the profile, the
  // result is '123'. The row and the bar below share this value, so the number shown is the one
  // that is called.
  const phone = profile?.user?.phone || profile?.phone;
  const language = profile && getTargetLanguage(profile);
  // Has to come after all the hooks, since React needs the same ones to run in each render.
  if (isLoading) return <LoadingProfile />;
  // Loading can end without a profile, hence the `?.` below. Then the band and the editing of the
  // nickname are left out, and a report carries just the id of the user. The nickname can be
  // edited only for a friend.
  return (
    <TitledScreen title="" hideLine>
      <ScrollView style={globalStyles.fill} contentContainerStyle={styles.content}>
        <ProfileHead
          avatar={picture}
          name={getFriendshipName(profile)}
          onPressAvatar={showPicture(picture)}
          onEditName={profile?.type === ProfileType.FRIEND ? () => editNickname(profile) : undefined}
        >
          {language ? <Home language={language} /> : null}
        </ProfileHead>
        {profile?.type === ProfileType.BLOCK && <BlockedBand />}
        <ProfileCard>
          <ProfileRow icon={Phone} title={phone ? formatPhone(phone) : t('error_user_not_display_phone')} />
        </ProfileCard>
        <MutualFriends userId={userId} profile={profile} />
        <ProfileCard>
          <ProfileRow
            icon={Flag}
            title={t('title_chat_option_item_report')}
            onPress={() => reportPerson(profile ?? { user: { id: userId } })}
          />
        </ProfileCard>
      </ScrollView>
      <ContactBar phone={phone} />
    </TitledScreen>
  );
}

/**
 * The content fills a phone's width but stops growing at 1.3 times `MOBILE_WIDTH`, and is centred
 * on wider screens. The bar lies outside the scroll view, so it stays in place and isn't bound by
 * this limit.
 */
const styles = StyleSheet.create({
  home: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  country: { flexShrink: 1 },
  content: {
    width: '100%',
    maxWidth: MOBILE_WIDTH * 1.3,
    alignSelf: 'center',
    paddingHorizontal: Spacing.md,
    paddingBottom: Spacing.xsl,
    gap: Spacing.md,
  },
});
