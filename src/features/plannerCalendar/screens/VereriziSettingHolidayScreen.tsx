/*
 * Edits the planner's settings as a draft and applies them together on save. The screen takes the
 * draft from useVereriziSetting and hands it, with one change function, to the weather and holiday
 * parts, which send back partial changes and keep no copy of their own. Saving compares the draft
 * with the stored settings, waits for the update, announces a change if there is one and goes
 * back. Task statuses and priorities aren't part of the draft: their rows lead to other screens.
 */
import Flag from 'lucide-react-native/icons/flag';
import { ScrollView, StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { countryDatas } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, navigate } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getUid } from '@/core/storage/signInKeys';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { MySwitchView } from '@/core/ui/controls/MySwitchView';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MySection } from '@/core/ui/rows/MySection';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useLocationPermission } from '@/core/utils/actions/useLocationPermission';
import { myEmitter } from '@/core/utils/emitter';
import { showDevelopingAlert } from '@/core/utils/feedback';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { getVereriziStore, vereriziSetting, vereriziStore } from '@/features/planner/data/vereriziStore';
import type { EditedSettings } from '../data/plannerSettings';
import { changeToAnnounce, toggleCountry } from '../functions/settingChanges';
import { useVereriziSetting } from '../hooks/useVereriziSetting';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.VERERIZI_HOLIDAY_SETTING_SCREEN]: NoParams;
  }
}

interface SettingProps {
  /**
   * Undefined until the draft is there; the switches that read it show off in the meantime.
   */
  settings: EditedSettings | undefined;
  /** Does nothing before the settings are there. */
  change: (changes: Partial<EditedSettings>) => void;
}

/**
 * A press on the switch takes one of two paths. With the permission, or when the setting is
 * already on, it flips the draft at once; otherwise it asks for the permission first. So someone
 * who has withdrawn the permission can still switch the weather off: isOn is true, isGranted is
 * false, and toggle sets false.
 */
function WeatherSetting({ settings, change }: SettingProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { isGranted, requestPermission } = useLocationPermission();
  // Comparing with true makes a missing draft and a missing flag both count as off.
  const isOn = settings?.is_show_current_location_weather === true;
  // A refusal leaves the draft as it was. It sets true instead of inverting, because the
  // explanation below uses it too and can be pressed while the setting is already on.
  const switchOnIfGranted = () =>
    requestPermission(granted => granted && change({ is_show_current_location_weather: true }));
  const toggle = () => change({ is_show_current_location_weather: !isOn });
  return (
    <>
      <MySection primaryText={t('title_vererizi_setting_weather')} />
      <MySwitchView
        label={t('title_vererizi_holiday_setting_weather_location')}
        isOn={isOn}
        onToggle={isGranted || isOn ? toggle : switchOnIfGranted}
        style={styles.row}
      />
      {!isGranted && (
        <MyTouchableOpacity onPress={switchOnIfGranted} style={styles.explanation}>
          <MyTextXs autolink={false} style={{ color: color.accents.primary }}>
            {t('title_vererizi_holiday_setting_weather_location_description')}
          </MyTextXs>
        </MyTouchableOpacity>
      )}
    </>
  );
}

/**
 * Joins two sources: the stored settings say which countries are offered, and the draft says which
 * are ticked. Ticks are kept by holiday_code, while flag and name are found by country_code.
 * Switching holidays off hides the list but leaves the ticks in the draft, so they are back when
 * it is switched on again.
 */
function HolidaySetting({ settings, change }: SettingProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Read from the store and not from the draft, so editing can't change what is offered. The
  // default covers only an undefined list and lets map run on an empty one.
  const { holiday_country_codes: offered = [] } = useStore(vereriziStore, vereriziSetting);
  const isOn = settings?.is_show_holidays === true;
  // With an empty map each code reads as undefined, so its box is unticked.
  const countries = settings?.holidays_of_countries ?? {};
  return (
    <>
      <MySection primaryText={t('title_vererizi_setting_holiday')} />
      <MySwitchView
        label={t('title_vererizi_holiday_setting_country')}
        leftIcon={<Flag size={normalize(18)} color={color.accents.primary} style={styles.icon} />}
        isOn={isOn}
        onToggle={() => change({ is_show_holidays: !isOn })}
        style={styles.row}
      />
      {isOn &&
        offered.map(({ country_code, holiday_code }) => {
          // The codes must match exactly, capitals included. An offered country that isn't in
          // countryDatas has no name to translate, so its row is left out.
          const country = countryDatas.find(({ code }) => code === country_code);
          return (
            country && (
              <MyCheckbox
                key={holiday_code}
                isChecked={countries[holiday_code] === true}
                onClick={() => change({ holidays_of_countries: toggleCountry(countries, holiday_code) })}
                leftIcon={<CountryFlag code={country_code} />}
                leftText={t(country.nation)}
                leftTextStyle={styles.country}
                style={styles.row}
              />
            )
          );
        })}
    </>
  );
}

/** Whose holidays the planner shows, and whether it shows the weather. */
export function VereriziSettingHolidayScreen() {
  const { t } = useTranslation();
  const { settingRequest, setSettingRequest, updateVereriziSetting } = useVereriziSetting();
  // The call without settings belongs to opening the screen; save makes the same call with the
  // draft.
  useDidMount(() => void updateVereriziSetting());
  const editing: SettingProps = {
    settings: settingRequest,
    // Builds on the latest draft, so two changes made before the next render are both kept. The
    // merge is shallow: { is_show_holidays: true } leaves the other settings alone, but
    // holidays_of_countries replaces the whole map, which is why the caller passes a complete one.
    // An undefined draft stays undefined.
    change: changes => setSettingRequest(settings => settings && { ...settings, ...changes }),
  };

  // Runs from both the header button and the bottom button. The order matters: compare, update,
  // announce, leave.
  async function save() {
    // Must come before the update, while the store can still hold the old settings. Compared
    // afterwards, draft and store could be equal and the change would go unannounced.
    const announced = changeToAnnounce(settingRequest ?? {}, getVereriziStore().vereriziSetting);
    await updateVereriziSetting(settingRequest);
    // Sent after the awaited update, so listeners react once it has finished. If the update
    // rejects, neither this nor goBack runs and the screen stays open.
    if (announced) myEmitter.emit(announced, {});
    goBack();
  }

  return (
    <TitledScreen
      title={t('title_vererizi_holiday_setting')}
      rightCustomComponent={<MyHeaderButtonSave />}
      rightLabel={t('btn_app_save')}
      onRightPress={() => void save()}
    >
      <ScrollView>
        <MyDivider type={DividerType.md} />
        <MySection primaryText={t('title_vererizi_setting_link_calendar')} />
        <MySwitchView
          label={t('title_vererizi_setting_link_calendar_google')}
          isOn={false}
          onToggle={() => showDevelopingAlert()}
          style={styles.row}
        />
        <MyDivider type={DividerType.md} />
        <WeatherSetting {...editing} />
        <MyDivider type={DividerType.md} />
        <MySection primaryText={t('title_vererizi_setting_task_status')} />
        <MySection
          primaryText={t('title_vererizi_setting_task_status_edit')}
          primaryTextStyle={styles.entry}
          hideSecondaryComponent={false}
          onPress={() => navigate(ScreenConstant.TASK_LIST_STATUS_SCREEN, { userId: getUid() })}
        />
        <MyDivider type={DividerType.md} />
        <MySection primaryText={t('title_vererizi_setting_task_priority')} />
        <MySection
          primaryText={t('title_vererizi_setting_task_priority_edit')}
          primaryTextStyle={styles.entry}
          hideSecondaryComponent={false}
          onPress={() => navigate(ScreenConstant.VERERIZI_TASK_EDIT_PRIORITY_SCREEN, {})}
        />
        <MyDivider type={DividerType.md} />
        <HolidaySetting {...editing} />
      </ScrollView>
      <MySaveBottomButton onPress={() => void save()} />
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xsm },
  entry: { fontSize: normalize(14) },
  explanation: { paddingHorizontal: Spacing.md, paddingBottom: Spacing.sm },
  icon: { marginRight: Spacing.xs },
  country: { flex: 1 },
});
