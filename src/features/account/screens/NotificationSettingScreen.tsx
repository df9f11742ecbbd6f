/*
 * Lets a person choose the sounds of notifications and switch the message preview and the map
 * notifications on or off. The settings come from the profile and go down to the rows, each of
 * which names one field of them. A row shows that field and sends a change through
 * useAccountSettingUpdate as an object with this field alone. The rows keep no copy of the value,
 * so what they pass on to be shown follows the profile.
 */
import Volume2 from 'lucide-react-native/icons/volume-2';
import VolumeX from 'lucide-react-native/icons/volume-x';
import { ScrollView } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { AccountSettings } from '@/core/network/answers/profiles';
import { keyboard } from '@/core/platform/keyboard';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { chooseFromSheet } from '@/core/ui/modals/chooseFromSheet';
import { MySection } from '@/core/ui/rows/MySection';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { NotificationSoundType } from '@/features/notifications/constants/notificationSounds';
import { getNotificationSoundName } from '@/features/notifications/functions/notificationSoundName';
import { ChoiceRow } from '../components/ChoiceRow';
import { MyDescription } from '../components/MyDescription';
import { useAccountSettingUpdate } from '../hooks/useProfileChanges';
import { useSoundPreview } from '../hooks/useSoundPreview';

/**
 * Null and undefined both mean that there are no settings to read. The rows cope with either:
 * sounds fall back to the default and switches to off.
 */
type Settings = AccountSettings | null | undefined;

/**
 * Makes one sheet entry for each value of NotificationSoundType. It is called at each opening of
 * the sheet, so the icons get the colour of the theme in use at that moment.
 */
function getSoundList(color: string) {
  const icon = { size: normalize(20), color };
  return Object.values(NotificationSoundType).map(id => ({
    id,
    name: getNotificationSoundName(id),
    icon: id === NotificationSoundType.SILENT ? <VolumeX {...icon} /> : <Volume2 {...icon} />,
  }));
}

interface SoundRowProps {
  title: TextKey;
  settings: Settings;
  /**
   * The union holds the fields with a sound id, which keeps a row from writing a sound into the
   * field of a switch.
   */
  setting: 'notification_sound' | 'planner_alarm_sound' | 'map_notification_sound';
}

function SoundRow({ title, settings, setting }: SoundRowProps) {
  const { t } = useTranslation();
  const { accountSettingUpdate } = useAccountSettingUpdate();
  const onSelectAudio = useSoundPreview();
  const { color } = useTheme();
  // A null or missing field counts as SOUND_DEFAULT, in the row as well as for the marked entry in
  // the sheet. This is for display only; nothing is sent until a choice is applied.
  const current = settings?.[setting] ?? NotificationSoundType.SOUND_DEFAULT;
  const choose = () => {
    keyboard.dismiss();
    chooseFromSheet({
      title: t('title_notification_sound_choose'),
      entries: getSoundList(color.interface[80]),
      current,
      // Takes the first of the selected entries. With none selected, sound is undefined, and the
      // preview is told the same as on closing.
      onSelected: ([sound]) => onSelectAudio(sound?.id),
      // Tells the preview that no sound is selected any more. Without this the hook would still
      // hold the last one picked after the sheet has gone.
      onClosed: () => onSelectAudio(undefined),
      // The computed key limits the update to one field: for planner_alarm_sound the object is {
      // planner_alarm_sound: id }, and the other sounds aren't mentioned. The result is handed
      // back to the sheet, whereas SwitchRow drops it.
      onApply: sound => accountSettingUpdate({ [setting]: sound?.id }),
    });
  };
  return <ChoiceRow label={t(title)} value={getNotificationSoundName(current)} onPress={choose} />;
}

interface SwitchRowProps {
  title: TextKey;
  settings: Settings;
  setting:
    | 'accept_preview_message'
    | 'enable_map_post_notifications'
    | 'enable_map_comment_notifications'
    | 'enable_map_like_notifications';
}

/**
 * Only a literal true turns the switch on, so a null or missing field looks off. A toggle sends
 * the new state itself and not a request to flip the old one, so the result doesn't depend on what
 * the server had before.
 */
function SwitchRow({ title, settings, setting }: SwitchRowProps) {
  const { t } = useTranslation();
  const { accountSettingUpdate } = useAccountSettingUpdate();
  return (
    <MySwitchView
      label={t(title)}
      isOn={settings?.[setting] === true}
      onToggle={isOn => void accountSettingUpdate({ [setting]: isOn })}
      style={{ paddingVertical: Spacing.sm }}
    />
  );
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SETTING_NOTIFICATION]: NoParams;
  }
}

/** What notifications sound like, and which ones come. The server sends them as it is told here. */
export function NotificationSettingScreen() {
  const { t } = useTranslation();
  // Read once here and handed down, so that all rows show the same state of the profile. Without a
  // profile it is undefined, and the screen is drawn all the same.
  const settings: Settings = useProfile().profile?.settings;
  return (
    <TitledScreen title={t('title_notification')}>
      <ScrollView>
        <MySection primaryText={t('title_notification_message')} />
        <SoundRow title="title_notification_general_sound" settings={settings} setting="notification_sound" />
        <SwitchRow
          title="title_notification_accept_preview_message"
          settings={settings}
          setting="accept_preview_message"
        />
        {/* Its background separates the sections. */}
        <MyDescription>{t('title_notification_accept_preview_message_description')}</MyDescription>
        <MySection primaryText={t('title_notification_planner')} />
        <SoundRow title="title_notification_planner_alarm_sound" settings={settings} setting="planner_alarm_sound" />
        <MyDivider type={DividerType.md} />
        <MySection primaryText={t('title_notification_map_feed')} />
        <SoundRow
          title="title_notification_map_feed_alarm_sound"
          settings={settings}
          setting="map_notification_sound"
        />
        <SwitchRow
          title="title_notification_map_feed_post"
          settings={settings}
          setting="enable_map_post_notifications"
        />
        <SwitchRow
          title="title_notification_map_feed_comment"
          settings={settings}
          setting="enable_map_comment_notifications"
        />
        <SwitchRow
          title="title_notification_map_feed_like"
          settings={settings}
          setting="enable_map_like_notifications"
        />
      </ScrollView>
    </TitledScreen>
  );
}
