import { useState } from 'react';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { showError } from '@/core/utils/feedback';
import { requestSettings, withoutCountries, type EditedSettings } from '../data/plannerSettings';

/** The copy of the settings that is being edited. There is none until the first answer. */
export function useVereriziSetting() {
  const [settingRequest, setSettingRequest] = useState<EditedSettings>();

  /** Saves the settings, or only fetches them. The copy is then that of the answer. */
  const updateVereriziSetting = (body?: EditedSettings) =>
    underOverlay(
      () => requestSettings(body),
      settings => setSettingRequest(withoutCountries(settings)),
      // The screen closes after saving, so even a lost connection must be told.
      body ? showFormError : showError,
    );

  return { updateVereriziSetting, settingRequest, setSettingRequest };
}
