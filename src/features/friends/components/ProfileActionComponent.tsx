/*
 * Shows two bordered panels about one person: the actions open to the viewer, and the follower and
 * following counts. The stored profile goes through getProfileActions, which decides what actions
 * appear and in what order. Each action is then a key into two tables, looks for its title and
 * icon and act for its handler. The component keeps no state of its own.
 */
import Hand from 'lucide-react-native/icons/hand';
import IdCard from 'lucide-react-native/icons/id-card';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Phone from 'lucide-react-native/icons/phone';
import Sparkles from 'lucide-react-native/icons/sparkles';
import UserRoundCheck from 'lucide-react-native/icons/user-round-check';
import UsersRound from 'lucide-react-native/icons/users-round';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { makeCall } from '@/core/utils/actions/links';
import { showDevelopingAlert } from '@/core/utils/feedback';
import { getInt } from '@/core/utils/values';
import { openChatWith } from '../data/openPerson';
import { getProfileActions, ProfileAction } from '../functions/profileActions';
import { getPhone } from '../functions/rowPerson';
import { useKnockFriend } from '../hooks/useKnockFriend';
import { useProfile } from '../hooks/useProfile';
import { ActionItem } from './ActionItem';

/**
 * One size for the action icons and the count icons, so that both panels match.
 */
const ICON = normalize(24);

/**
 * The Record type makes the compiler ask for an entry for each ProfileAction, so a new action
 * can't be added without a title and an icon.
 */
const looks: Record<ProfileAction, { title: TextKey; icon: typeof Phone }> = {
  [ProfileAction.SEND_MESSAGE]: { title: 'btn_member_profile_send_message', icon: MessageCircle },
  [ProfileAction.PHONE_CALL]: { title: 'btn_member_profile_phone_call', icon: Phone },
  [ProfileAction.GIFT]: { title: 'menu_bottom_tab_question_mark', icon: Sparkles },
  [ProfileAction.BUSINESS_CARD]: { title: 'title_more_feature_business_card', icon: IdCard },
  [ProfileAction.KNOCK]: { title: 'title_member_profile_knock', icon: Hand },
};

/** What can be done with somebody, as their stored profile says at the moment, and how many follow them. */
export function ProfileActionComponent({ userId, style }: { userId: string; style?: StyleProp<ViewStyle> }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { profile } = useProfile(userId, false);
  const { knockFriend } = useKnockFriend();
  // Until a profile is there, the handlers get an object with nothing but the id. The message and
  // call handlers can therefore be built on the first render.
  const person = profile ?? { id: userId };

  // Built anew on each render, so that the handlers use the latest profile. This table must cover
  // each ProfileAction, too. The void operator drops the promises, as a press has nobody to wait
  // for them.
  const act: Record<ProfileAction, () => void> = {
    [ProfileAction.SEND_MESSAGE]: () => openChatWith(person),
    [ProfileAction.PHONE_CALL]: () => void makeCall(getPhone(person)),
    [ProfileAction.GIFT]: () => showDevelopingAlert(),
    // Passes the stored profile itself and not the fallback that has only an id.
    [ProfileAction.BUSINESS_CARD]: () => navigate(ScreenConstant.BUSINESS_CARD_LIST_SCREEN, { profile }),
    // Needs only the id, so it doesn't depend on the profile having been read.
    [ProfileAction.KNOCK]: () => void knockFriend({ uid: userId }),
  };
  const panel = [styles.panel, { backgroundColor: color.background.primary, borderColor: color.interface[30] }];
  // Without a profile, the counts below receive that missing value instead of a number, which
  // keeps "not known yet" apart from a real 0.
  return (
    <View style={[styles.panels, style]}>
      <View style={panel}>
        {getProfileActions(profile).map(action => {
          // Renamed with a capital letter because JSX takes a lower-case tag for a built-in
          // element and not for a variable.
          const { title, icon: Icon } = looks[action];
          return (
            <View key={action} style={styles.cell}>
              <ActionItem icon={<Icon size={ICON} color={color.primary} />} title={t(title)} onPress={act[action]} />
            </View>
          );
        })}
      </View>
      <View style={panel}>
        <ActionItem
          icon={<UsersRound size={ICON} color={color.primary} />}
          title={t('title_member_profile_follower')}
          count={profile && getInt(profile.total_follower)}
        />
        <ActionItem
          icon={<UserRoundCheck size={ICON} color={color.primary} />}
          title={t('title_member_profile_following')}
          count={profile && getInt(profile.total_followee)}
        />
      </View>
    </View>
  );
}

/**
 * Cells take half the width and the panel wraps, so the actions stand two in a row: five of them
 * fill three rows, the last with one cell. The two counts have no such cell around them.
 */
const styles = StyleSheet.create({
  panels: { gap: Spacing.md },
  panel: { flexDirection: 'row', flexWrap: 'wrap', borderWidth: 1, borderRadius: 8, overflow: 'hidden' },
  cell: { width: '50%', flexDirection: 'row' },
});
