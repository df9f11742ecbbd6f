import type { PlannerSettingsAnswer } from '@/core/network/answers/planner';
import { vereriziApi } from '@/core/network/services/registry';
import { onLocalDataCleared } from '@/core/storage/personal';
import { latest } from '@/core/utils/generation';
import { mergeChanges } from '@/core/utils/mergeChanges';
import { removeKey, removeNullValue, withDefaults } from '@/core/utils/objects';
import { firstSettings, getVereriziStore, type PlannerSettings } from '@/features/planner/data/vereriziStore';

/** What the settings screen changes. The countries on offer are the server's. */
export type EditedSettings = Omit<PlannerSettings, 'holiday_country_codes'>;

export const withoutCountries = (settings: PlannerSettings): EditedSettings =>
  removeKey({ ...settings }, ['holiday_country_codes']);

/** Posts the settings and stores the answer. Without a `body` it only fetches them. */
export async function requestSettings(body: Partial<EditedSettings> = {}): Promise<PlannerSettings> {
  const isWanted = latest('planner settings');
  const answer: PlannerSettingsAnswer = await vereriziApi.vereriziSetting(body);
  const settings = withDefaults(removeNullValue(answer), firstSettings);
  if (isWanted()) getVereriziStore().insertVereriziSetting(settings);
  return settings;
}

/** Applies to the newest settings what the person has changed in those that they saw. */
export async function saveSettings(seen: EditedSettings, edited: EditedSettings): Promise<PlannerSettings> {
  const newest = withoutCountries(await requestSettings());
  return requestSettings(mergeChanges(seen, edited, newest));
}

let fetching: Promise<unknown> | undefined;

/** Fetches the settings without a word. What was stored stays after a failure. */
export function refreshSettings() {
  fetching = requestSettings().catch(() => (fetching = undefined));
  return fetching;
}

/**
 * Resolves once the settings are as current as can be, to whether they are known at all. The person may have switched
 * the weather off on another device, and then their position must not be sent.
 */
export async function settingsAreKnown(): Promise<boolean> {
  await (fetching ?? refreshSettings());
  return getVereriziStore().vereriziSetting.id !== '';
}

onLocalDataCleared(() => (fetching = undefined));
