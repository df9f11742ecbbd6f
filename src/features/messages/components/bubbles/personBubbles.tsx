import Phone from 'lucide-react-native/icons/phone';
import UserRound from 'lucide-react-native/icons/user-round';
import UserRoundPlus from 'lucide-react-native/icons/user-round-plus';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { tryDecode } from '@/core/network/shapes';
import { contacts } from '@/core/platform/contacts';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextMediumSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { makeCall } from '@/core/utils/actions/links';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { formatPhone } from '@/core/utils/phone';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { Contact, Profile } from '../../functions/contentShapes';
import { BubblePressable } from '../BubblePressable';
import type { RowProps } from '../rowProps';

interface CardButton {
  icon: typeof Phone;
  text: TextKey;
  onPress: () => void;
}

interface PersonCardProps extends Pick<RowProps, 'message' | 'isMySide'> {
  avatar: ReactNode;
  name: string | null | undefined;
  phone: string | null | undefined;
  /** Shown without a phone number. */
  noPhoneText: TextKey;
  /** Stands before "Call". */
  button: CardButton;
}

function PersonCard({ message, isMySide, avatar, name, phone, noPhoneText, button }: PersonCardProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const ink = isMySide ? color.text[0] : color.text[100];
  const accent = isMySide ? color.text[0] : color.primary;
  const line = { borderColor: isMySide ? '#B798F9' : color.interface[30] };
  const call: CardButton = { icon: Phone, text: 'btn_message_contact_call', onPress: () => void makeCall(phone) };
  return (
    <View style={[styles.card, line, { backgroundColor: isMySide ? color.primary : color.primaryContrast }]}>
      <View style={styles.person}>
        {avatar}
        <View style={globalStyles.fill}>
          {name ? (
            <MyTextBoldSm autolink={false} numberOfLines={1} style={{ color: ink }}>
              {name}
            </MyTextBoldSm>
          ) : null}
          <MyTextXs autolink={false} numberOfLines={2} style={{ color: ink }}>
            {phone ? formatPhone(phone) : t(noPhoneText)}
          </MyTextXs>
        </View>
      </View>
      <View style={[styles.buttons, line]}>
        {[button, call].map(({ icon: Icon, text, onPress }, index) => (
          <BubblePressable
            key={text}
            message={message}
            onPress={onPress}
            style={[styles.button, line, index > 0 && styles.second]}
          >
            <Icon size={normalize(16)} color={accent} />
            <MyTextMediumSm numberOfLines={1} style={[styles.buttonText, { color: accent }]}>
              {t(text)}
            </MyTextMediumSm>
          </BubblePressable>
        ))}
      </View>
    </View>
  );
}

/** Somebody from the sender's phone book. */
export function MessageContact({ message, isMySide }: RowProps) {
  const { name, phone, avatar } = tryDecode(Contact, message.content.contact) ?? {};
  const save = () =>
    contacts
      .openNewContactForm({
        givenName: '',
        familyName: name ?? '',
        displayName: name ?? '',
        phoneNumbers: [{ label: 'mobile', number: phone ?? '' }],
        emailAddresses: [{ label: 'work', email: '' }],
      })
      .catch(() => {});
  return (
    <PersonCard
      message={message}
      isMySide={isMySide}
      avatar={<MyAvatar source={getPhotoUrl(avatar)} />}
      name={name}
      phone={phone}
      noPhoneText="title_message_contact_hide_phone"
      button={{ icon: UserRoundPlus, text: 'btn_message_contact_save', onPress: () => void save() }}
    />
  );
}

/** One of the sender's friends. */
export function MessageProfile({ message, isMySide }: RowProps) {
  const { t } = useTranslation();
  const user = tryDecode(Profile, message.content.contact)?.user;
  const name = getUserDisplayName(user);
  const openProfile = () => {
    if (user?.id) navigate(ScreenConstant.PROFILE_SCREEN, { userId: user.id });
  };
  return (
    <PersonCard
      message={message}
      isMySide={isMySide}
      avatar={
        <BubblePressable message={message} aria-label={t('label_message_sender').format(name)} onPress={openProfile}>
          <MyAvatar source={getPhotoUrl(user?.avatar)} />
        </BubblePressable>
      }
      name={name}
      phone={user?.phone}
      noPhoneText="title_message_profile_hide_phone"
      button={{ icon: UserRound, text: 'btn_message_profile_see_profile', onPress: openProfile }}
    />
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: RadiusSizes.md, borderWidth: StyleSheet.hairlineWidth },
  person: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xsm, padding: Spacing.sm },
  buttons: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth },
  button: {
    ...globalStyles.center,
    flex: 1,
    flexDirection: 'row',
    gap: Spacing.xls,
    height: normalize(40),
    paddingHorizontal: Spacing.xls,
  },
  second: { borderLeftWidth: StyleSheet.hairlineWidth },
  buttonText: { flexShrink: 1 },
});
