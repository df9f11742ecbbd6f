/*
 * Lets a person set who may write to them, who sees their birthday and phone number, and whether
 * knock notifications are accepted. A table holds the label, the possible audiences and their
 * names for each question; AudienceRow looks its setting up there, shows the present audience and
 * offers the list in a sheet. The rows and the switch read the profile's settings and send back an
 * object with one field through useAccountSettingUpdate.
 */
import { ScrollView } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { AccountSettings } from '@/core/network/answers/profiles';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { chooseFromSheet } from '@/core/ui/modals/chooseFromSheet';
import { MySection } from '@/core/ui/rows/MySection';
import { Spacing } from '@/core/ui/sizes';
import { ProfileInfoPrivacy } from '@/features/friends/constants/profileInfoPrivacy';
import { ProfileMessagePrivacy } from '@/features/friends/constants/profilePrivacy';
import { getProfileInfoPrivacy, getProfileMessagePrivacy } from '@/features/friends/functions/privacyNames';
import { useProfile } from '@/features/friends/hooks/useProfile';
import type { HidingSetting } from '@/features/people/constants/personFields';
import { ChoiceRow } from '../components/ChoiceRow';
import { useAccountSettingUpdate } from '../hooks/useProfileChanges';

/**
 * Spread into both entries below, so that birthday and phone number offer the same audiences under
 * the same names.
 */
const onInformation = { audiences: Object.values(ProfileInfoPrivacy), getName: getProfileInfoPrivacy };

/** Who sees what the person can hide, from top to bottom. */
const information = {
  share_birthday_mode: { label: 'title_user_privacy_setting_personal_display_birthday', ...onInformation },
  share_phone_mode: { label: 'title_user_privacy_setting_personal_display_phone', ...onInformation },
} as const satisfies Record<HidingSetting, object>;

/**
 * The keys are also the names of the account settings: AudienceRow reads and writes the field with
 * the same key, so renaming one here changes what is sent. The information entries are kept apart
 * as well, because the screen lists them in a section of their own.
 */
const questions = {
  profile_message_privacy: {
    label: 'title_profile_add_visitor_message_setting',
    audiences: Object.values(ProfileMessagePrivacy),
    getName: getProfileMessagePrivacy,
  },
  ...information,
};

interface AudienceRowProps {
  /**
   * Derived from the table, so a row can't name a setting that has no audiences or label.
   */
  setting: keyof typeof questions;
  settings: AccountSettings | null | undefined;
}

/** Who may do or see something. */
function AudienceRow({ setting, settings }: AudienceRowProps) {
  const { t } = useTranslation();
  const { accountSettingUpdate } = useAccountSettingUpdate();
  // The list and the naming function come from the same entry, as the message setting has other
  // audiences than the personal details. Mixed up, an id could reach a function that doesn't know
  // it.
  const { audiences, getName, label } = questions[setting];
  // A null or missing setting is shown as 'ALL' and marked so in the sheet. Nothing is sent for it
  // until a choice is applied.
  const current = settings?.[setting] ?? 'ALL';
  const choose = () =>
    chooseFromSheet({
      title: t(label),
      entries: audiences.map(id => ({ id, name: getName(id) })),
      current,
      // For share_phone_mode this sends { share_phone_mode: id } and leaves the other settings
      // out. The result goes back to the sheet.
      onApply: chosen => accountSettingUpdate({ [setting]: chosen?.id }),
    });
  return <ChoiceRow label={t(label)} value={getName(current)} onPress={choose} />;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.PRIVACY_SETTING_SCREEN]: NoParams;
  }
}

/** Who may see what the person says of themselves, and who may write to them. */
export function PrivacySettingScreen() {
  const { t } = useTranslation();
  // For the knock switch alone; each AudienceRow calls the hook for itself.
  const { accountSettingUpdate } = useAccountSettingUpdate();
  // One read for all rows. Without a profile it is undefined: the audiences then show 'ALL', and
  // the switch is off, since only a literal true turns it on.
  const settings: AccountSettings | null | undefined = useProfile().profile?.settings;
  // Object.keys gives plain strings, hence the cast to HidingSetting further down. It holds
  // because the satisfies clause on information demands exactly the keys of that type. The rows
  // follow the order of the table, birthday before phone number.
  return (
    <TitledScreen title={t('title_user_privacy_setting')}>
      <ScrollView>
        <MyDivider type={DividerType.md} />
        <MySection primaryText={t('title_user_privacy_setting_profile')} />
        <AudienceRow setting="profile_message_privacy" settings={settings} />
        <MySwitchView
          label={t('title_notification_accept_knock_notification')}
          isOn={settings?.accept_knock_notification === true}
          onToggle={isOn => void accountSettingUpdate({ accept_knock_notification: isOn })}
          style={{ paddingVertical: Spacing.sm }}
        />
        <MyDivider type={DividerType.md} />
        <MySection primaryText={t('title_user_privacy_setting_personal')} />
        {Object.keys(information).map(setting => (
          <AudienceRow key={setting} setting={setting as HidingSetting} settings={settings} />
        ))}
      </ScrollView>
    </TitledScreen>
  );
}
