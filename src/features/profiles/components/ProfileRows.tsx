import Ban from 'lucide-react-native/icons/ban';
import Cake from 'lucide-react-native/icons/cake';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Flag from 'lucide-react-native/icons/flag';
import Gift from 'lucide-react-native/icons/gift';
import Phone from 'lucide-react-native/icons/phone';
import Tag from 'lucide-react-native/icons/tag';
import UserRoundMinus from 'lucide-react-native/icons/user-round-minus';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { isMe } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showDevelopingAlert } from '@/core/utils/feedback';
import { formatPhone } from '@/core/utils/phone';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { getDateOfBirthStr } from '@/features/friends/functions/getDateOfBirthStr';
import type { FieldOn } from '@/features/people/constants/personFields';
import { ProfileType } from '@/features/people/constants/profileType';
import { reportPerson } from '../data/reportPerson';
import { getRelationshipLabel } from '../functions/relationshipLabel';
import { ProfileCard } from './ProfileCard';

interface RowProps {
  icon: typeof Tag;
  title: string;
  /** Without it, the row is only there to be read. */
  onPress?: () => void;
  isDangerous?: boolean;
  /** At the row's end. */
  children?: ReactNode;
}

export function ProfileRow({ icon: Icon, title, onPress, isDangerous, children }: RowProps) {
  const { color } = useTheme();
  const tint = isDangerous ? color.accents.primary : color.interface[80];
  const content = (
    <>
      <Icon size={normalize(20)} color={tint} strokeWidth={1.8} />
      <MyTextSm autolink={false} style={[styles.title, { color: tint }]}>
        {title}
      </MyTextSm>
      {children}
    </>
  );
  if (!onPress) return <View style={styles.row}>{content}</View>;
  return (
    <MyTouchableOpacity style={styles.row} onPress={onPress}>
      {content}
    </MyTouchableOpacity>
  );
}

/** What the page tells of a person, from top to bottom. */
const facts: Record<FieldOn<'profile'>, { icon: typeof Tag; format: (value: string) => string }> = {
  birthday: { icon: Cake, format: getDateOfBirthStr },
  phone: { icon: Phone, format: formatPhone },
};

/** Of what the person shows. A field may stand in the profile, in its user, or in both. */
function readFacts(profile: ProfileItem) {
  const user: { [field: string]: unknown } = profile.user ?? {};
  return Object.entries(facts).flatMap(([field, { icon, format }]) => {
    const value = user[field] || profile[field as keyof typeof facts];
    return value ? [{ field, icon, title: format(String(value)) }] : [];
  });
}

interface ProfileRowsProps {
  profile: ProfileItem;
  onEditLabels: () => void;
  onDeleteFriend: () => void;
  onBlockUser: () => void;
}

/** What is known of the person, and what can be done about them. */
export function ProfileRows({ profile, onEditLabels, onDeleteFriend, onBlockUser }: ProfileRowsProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const isMine = isMe(profile.id);
  const isFriend = profile.type === ProfileType.FRIEND;
  const known = readFacts(profile);
  const label = getRelationshipLabel(profile.friendship?.relationship);
  if (isMine && known.length === 0) return null;
  return (
    <ProfileCard style={styles.card}>
      {isFriend && (
        <ProfileRow icon={Tag} title={t('title_profile_relationship')} onPress={onEditLabels}>
          {label && (
            <MyTextXsGray numberOfLines={1} style={styles.label}>
              {t(label)}
            </MyTextXsGray>
          )}
          <ChevronRight size={normalize(20)} color={color.interface[60]} />
        </ProfileRow>
      )}
      {known.map(({ field, icon, title }) => (
        <ProfileRow key={field} icon={icon} title={title} />
      ))}
      {!isMine && (
        <>
          <ProfileRow icon={Gift} title={t('title_more_feature_gift')} onPress={() => showDevelopingAlert()} />
          <ProfileRow icon={Flag} title={t('title_chat_option_item_report')} onPress={() => reportPerson(profile)} />
        </>
      )}
      {isFriend && (
        <ProfileRow
          icon={UserRoundMinus}
          title={t('title_member_profile_delete_friend')}
          isDangerous
          onPress={onDeleteFriend}
        />
      )}
      {!isMine && profile.type !== ProfileType.BLOCK && (
        <ProfileRow icon={Ban} title={t('btn_member_profile_block')} isDangerous onPress={onBlockUser} />
      )}
    </ProfileCard>
  );
}

const styles = StyleSheet.create({
  card: { paddingVertical: Spacing.xxs },
  row: {
    minHeight: normalize(48),
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
  title: { flex: 1, textAlign: 'left' },
  label: { maxWidth: '50%' },
});
