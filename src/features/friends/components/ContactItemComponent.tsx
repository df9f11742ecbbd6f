/*
 * Draws one entry of the phone's contact book as a row with a picture, one or two lines of text
 * and a button. Almost everything turns on whether the contact carries a user: that decides on the
 * picture, on how the profile is opened, and on whether the button sends a friend request or an
 * invitation. The search text is passed through to mark the hits in the name and the number.
 */
import Send from 'lucide-react-native/icons/send';
import UserPlus from 'lucide-react-native/icons/user-plus';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getReferralLink } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextMediumXs, MyTextXs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { formatPhone } from '@/core/utils/phone';
import { replaceWithBackground, replaceWithBackgroundIgnoreSymbol } from '@/features/chat/functions/searchHits';
import { inviteToApp } from '@/features/qr/data/inviteToApp';
import { addFriendRequest } from '../data/friendSteps';
import { getContactName, makeDraftContactProfile, type PhoneContact } from '../functions/phoneContacts';
import { getUserAvatar } from './getUserAvatar';
import { PersonRow } from './PersonRow';

interface ContactItemProps {
  contactModel: PhoneContact;
  /**
   * Used for highlighting alone; the row doesn't filter itself out when nothing matches.
   */
  textSearch?: string;
}

/** Somebody with an account can be added as a friend; anybody else can be invited to the app. */
function ActionButton({ contact }: { contact: PhoneContact }) {
  // The presence of user is the one switch for icon, label, colours and action, so these have to
  // change together.
  const { user } = contact;
  const { t } = useTranslation();
  const { color } = useTheme();
  const Icon = user ? UserPlus : Send;
  const label = t(user ? 'btn_search_member_add' : 'btn_add_member_from_contact_invite');
  // The kiosk colours may be missing from a theme, in which case the tint falls back to the
  // secondary colour.
  const tint = user ? color.primary : (color.kiosk?.summary ?? color.secondary);
  // The branch is taken when the button is pressed, and the referral link is read at that moment
  // too, not while the row is drawn.
  const act = () => (user ? addFriendRequest({ uid: user.id, source: 'PHONE' }) : inviteToApp(getReferralLink()));
  // The visible label is the same in many rows, so the accessible one adds the contact's name to
  // tell them apart. The action goes through requireLoginAndRun, whereas opening the profile from
  // the row doesn't.
  return (
    <MyTouchableOpacity
      aria-label={`${label}: ${getContactName(contact)}`}
      style={[styles.button, { backgroundColor: user ? '#F6F3FC' : color.accents.secondaryLight }]}
      onPress={() => requireLoginAndRun(act)}
    >
      <Icon size={normalize(16)} color={tint} />
      <MyTextMediumXs numberOfLines={1} style={{ color: tint, flexShrink: 1 }}>
        {label}
      </MyTextMediumXs>
    </MyTouchableOpacity>
  );
}

export function ContactItemComponent({ contactModel, textSearch }: ContactItemProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { avatar, user } = contactModel;
  // The number is formatted before it is compared with the name below. A contact whose name equals
  // its formatted number then shows one line instead of the same text twice.
  const [name, phone] = [getContactName(contactModel), formatPhone(contactModel.phone)];
  // Shared by both lines, so hits look alike in name and number: coloured letters without a
  // coloured background.
  const hitLook = { colorHighlight: color.primary, backgroundColorHighlight: 'transparent' };
  // Without an account there is no user id to open, so a draft profile made from the contact is
  // passed instead. Exactly one of the two parameters is given.
  const openProfile = () =>
    push(
      ScreenConstant.PROFILE_SCREEN,
      user ? { userId: user.id } : { draftProfile: makeDraftContactProfile(contactModel) },
    );
  // The account's own name appears beside the contact's name only if it is filled in and differs
  // from it.
  return (
    <PersonRow
      picture={user ? getUserAvatar(user) : getThumbnailUrl(avatar)}
      onPress={openProfile}
      texts={
        <>
          <View style={styles.names}>
            <MyTextMedium
              markup={replaceWithBackground(name, textSearch)}
              {...hitLook}
              numberOfLines={1}
              style={styles.name}
            />
            {user?.name && user.name !== name ? (
              <MyTextXs autolink={false} numberOfLines={1} style={styles.name}>
                {t('title_vemo_chat_item_name').format(user.name)}
              </MyTextXs>
            ) : null}
          </View>
          {name === phone ? null : (
            <MyTextXsGray
              markup={replaceWithBackgroundIgnoreSymbol(phone, textSearch)}
              {...hitLook}
              numberOfLines={1}
            />
          )}
        </>
      }
    >
      <ActionButton contact={contactModel} />
    </PersonRow>
  );
}

/**
 * The name style lets both names shrink, so that two long ones share the line. The button has a
 * fixed width, which keeps the buttons of different rows aligned, and a radius of half its height,
 * which rounds its ends fully.
 */
const styles = StyleSheet.create({
  names: { flexDirection: 'row', alignItems: 'baseline', gap: Spacing.xxs },
  name: { flexShrink: 1 },
  button: {
    width: normalize(86),
    height: normalize(34),
    borderRadius: normalize(17),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xxs,
    paddingHorizontal: Spacing.xls,
  },
});
