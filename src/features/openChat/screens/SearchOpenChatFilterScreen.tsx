/*
 * Offers two switches that each save their setting as soon as they are flipped, with no button to
 * confirm. A switch moves at once, waits for the update, and goes back if that fails. It then
 * emits `FILTER_CHANGE`, upon which `usePopularOpenChat` refreshes its rooms. The stored values
 * come from the profile and flow down as `isStored`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { myEmitter } from '@/core/utils/emitter';
import { accountSettingUpdate } from '@/features/account/data/changeProfile';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { FILTER_CHANGE } from '../constants/filterChange';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SEARCH_OPEN_CHAT_FILTER_SCREEN]: NoParams;
  }
}

interface SettingSwitchProps {
  /**
   * Also the key of the update that is sent, so it must be spelled like the field in the profile's
   * settings.
   */
  setting: 'enable_translation_support' | 'enable_location_tracking';
  isStored: boolean;
  label: string;
  note: string;
}

function SettingSwitch({ setting, isStored, label, note }: SettingSwitchProps) {
  const { color } = useTheme();
  // Keeps the stored value next to the shown one, so that the next render can tell whether the
  // stored one has changed.
  const [state, setState] = useState({ isStored, isOn: isStored });
  // Sets state during the render, so a switch that was drawn off turns on as soon as the profile
  // arrives with `true`. It doesn't loop, because the new state carries the new `isStored` and the
  // comparison then fails.
  if (state.isStored !== isStored) setState({ isStored, isOn: isStored });

  async function toggle(isOn: boolean) {
    // Moves the switch before the request, so that it answers the finger at once.
    setState({ isStored, isOn });
    // The key is computed: turning the position off sends `{ enable_location_tracking: false }`
    // and leaves the other setting out. The way back uses `now.isStored`, the value stored by
    // then, not the one from the time of the tap.
    const isSaved = await accountSettingUpdate({ [setting]: isOn });
    // Somebody who fails to turn their position off must see that it is still shared.
    if (!isSaved) setState(now => ({ ...now, isOn: now.isStored }));
    // Has to come after the `await`: lists that refreshed earlier could still be answered under
    // the old setting. It is emitted after a failed update too.
    myEmitter.emit(FILTER_CHANGE, {});
  }

  return (
    <View style={styles.setting}>
      <MySwitchView label={label} isOn={state.isOn} onToggle={isOn => void toggle(isOn)} />
      <View style={[styles.note, { backgroundColor: color.interface[20] }]}>
        <MyTextXs>{note}</MyTextXs>
      </View>
    </View>
  );
}

/** The two account settings that shape the lists of open chats. */
export function SearchOpenChatFilterScreen() {
  const { t } = useTranslation();
  // Until the profile is there both settings count as off, and each switch follows once the values
  // arrive.
  const settings = useProfile().profile?.settings;
  return (
    <TitledScreen title={t('title_search_open_chat_filter')}>
      <SettingSwitch
        setting="enable_translation_support"
        isStored={!!settings?.enable_translation_support}
        label={t('title_search_open_chat_filter_support_translate')}
        note={t('title_search_open_chat_filter_support_translate_des')}
      />
      <MyDivider isDark />
      <SettingSwitch
        setting="enable_location_tracking"
        isStored={!!settings?.enable_location_tracking}
        label={t('title_search_open_chat_filter_share_location')}
        note={t('title_search_open_chat_filter_share_location_des')}
      />
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  setting: { paddingVertical: Spacing.md },
  note: { marginTop: Spacing.sm, marginHorizontal: Spacing.md, padding: Spacing.xsm, borderRadius: RadiusSizes.md },
});
