import Flag from 'lucide-react-native/icons/flag';
import VenetianMask from 'lucide-react-native/icons/venetian-mask';
import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { useFetchDetailAnonymousProfile } from '@/features/friends/hooks/useFetchDetailAnonymousProfile';
import { reportPerson } from '../data/reportPerson';
import { useAnonymousMember } from '../hooks/useAnonymousMember';
import { LoadingProfile } from './LoadingProfile';
import { ProfileHead } from './ProfileHead';
import { ProfileRow } from './ProfileRows';

interface AnonymousProfileProps {
  profileId: string;
  /** The page of the person, if this turns out to be somebody's public profile. */
  children?: ReactNode;
}

/**
 * Somebody who goes by another name. Until the server has said that this isn't so, nothing of the person behind it is
 * shown, and not even their page is mounted.
 */
export function AnonymousProfile({ profileId, children }: AnonymousProfileProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { anonymousProfile, fetchDetailAnonymousProfile } = useFetchDetailAnonymousProfile();
  const [state, setState] = useState<'waiting' | 'anonymous' | 'public'>('waiting');
  // The name and the picture that the person's chats show are there at once, and offline.
  const known = useAnonymousMember(profileId);

  const fetchShown = useEffectEvent(fetchDetailAnonymousProfile);
  useEffect(() => {
    void fetchShown({ id: profileId }).then(found =>
      setState(found === null || found?.is_default ? 'public' : 'anonymous'),
    );
  }, [profileId]);

  if (!known && state !== 'anonymous') {
    // The chats are asked too: a quick answer of the server must not open the person's page before they have been read.
    if (state === 'waiting' || known === undefined) return <LoadingProfile />;
    if (children) return children;
  }
  const profile = anonymousProfile ?? known;
  return (
    <TitledScreen title="" hideLine>
      <ProfileHead avatar={getUserAvatar(profile)} name={profile?.name || t('title_anonymous_profile_screen')} />
      <View style={[styles.notice, { backgroundColor: color.background.secondary }]}>
        <VenetianMask size={normalize(20)} color={color.text[60]} />
        <MyTextSmGray style={styles.text}>{t('title_profile_screen_describe_anonymous')}</MyTextSmGray>
      </View>
      <ProfileRow
        icon={Flag}
        title={t('title_chat_option_item_report')}
        onPress={() => reportPerson({ group_id: anonymousProfile?.group_id, user: { id: profileId } })}
      />
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xs,
    padding: Spacing.md,
  },
  text: { flexShrink: 1 },
});
