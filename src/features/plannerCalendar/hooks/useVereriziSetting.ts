import { useState } from 'react';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { requestSettings, saveSettings, withoutCountries, type EditedSettings } from '../data/plannerSettings';

/** The copy of the settings that is being edited. There is none until the first answer. */
export function useVereriziSetting() {
  const [seen, setSeen] = useState<EditedSettings>();
  const [settingRequest, setSettingRequest] = useState<EditedSettings>();

  /** Saves the settings, or only fetches them. The copy is then that of the answer. */
  const updateVereriziSetting = (edited?: EditedSettings) =>
    underOverlay(
      () => (seen && edited ? saveSettings(seen, edited) : requestSettings(edited)),
      settings => {
        setSeen(withoutCountries(settings));
        setSettingRequest(withoutCountries(settings));
      },
      // Even a lost connection must be told: the screen closes after saving, and without an answer it can't be used.
      showFormError,
    );

  return { updateVereriziSetting, settingRequest, setSettingRequest };
}
