import { ScrollView } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { AccountSettings } from '@/core/network/answers/profiles';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MySection } from '@/core/ui/rows/MySection';
import { Spacing } from '@/core/ui/sizes';
import { ProfileInfoPrivacy } from '@/features/friends/constants/profileInfoPrivacy';
import { ProfileMessagePrivacy } from '@/features/friends/constants/profilePrivacy';
import { getProfileInfoPrivacy, getProfileMessagePrivacy } from '@/features/friends/functions/privacyNames';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { ChoiceRow } from '../components/ChoiceRow';
import { TitledScreen } from '../components/TitledScreen';
import { chooseFromSheet } from '../functions/chooseFromSheet';
import { useAccountSettingUpdate } from '../hooks/useProfileChanges';

interface AudienceRowProps {
  label: string;
  settings: AccountSettings | null | undefined;
  setting: 'profile_message_privacy' | 'share_birthday_mode' | 'share_phone_mode';
  audiences: Record<string, string>;
  getName: (audience: unknown) => string;
}

function AudienceRow({ label, settings, setting, audiences, getName }: AudienceRowProps) {
  const { accountSettingUpdate } = useAccountSettingUpdate();
  const current = settings?.[setting] ?? audiences.ALL;
  const choose = () =>
    chooseFromSheet({
      title: label,
      entries: Object.values(audiences).map(id => ({ id, name: getName(id) })),
      current,
      onApply: chosen => accountSettingUpdate({ [setting]: chosen?.id }),
    });
  return <ChoiceRow label={label} value={getName(current)} onPress={choose} />;
}

/** Who may see what the person says of themselves, and who may write to them. */
export function PrivacySettingScreen() {
  const { t } = useTranslation();
  const { accountSettingUpdate } = useAccountSettingUpdate();
  const settings = useProfile().profile?.settings;
  return (
    <TitledScreen title={t('title_user_privacy_setting')}>
      <ScrollView>
        <MyDivider type={DividerType.md} />
        <MySection primaryText={t('title_user_privacy_setting_profile')} />
        <AudienceRow
          label={t('title_profile_add_visitor_message_setting')}
          settings={settings}
          setting="profile_message_privacy"
          audiences={ProfileMessagePrivacy}
          getName={getProfileMessagePrivacy}
        />
        <MySwitchView
          label={t('title_notification_accept_knock_notification')}
          isOn={settings?.accept_knock_notification === true}
          onToggle={isOn => void accountSettingUpdate({ accept_knock_notification: isOn })}
          style={{ paddingVertical: Spacing.sm }}
        />
        <MyDivider type={DividerType.md} />
        <MySection primaryText={t('title_user_privacy_setting_personal')} />
        <AudienceRow
          label={t('title_user_privacy_setting_personal_display_birthday')}
          settings={settings}
          setting="share_birthday_mode"
          audiences={ProfileInfoPrivacy}
          getName={getProfileInfoPrivacy}
        />
        <AudienceRow
          label={t('title_user_privacy_setting_personal_display_phone')}
          settings={settings}
          setting="share_phone_mode"
          audiences={ProfileInfoPrivacy}
          getName={getProfileInfoPrivacy}
        />
      </ScrollView>
    </TitledScreen>
  );
}
