/*
 * Lists the security settings and opens the screen behind each. Whether there is a PIN code
 * decides which sections getSecurityMenu gives. Each item in them then serves twice: as the text
 * key of its title and as the key into the table of actions.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { PinCodeSetupType } from '@/core/navigation/pinCodeSetupType';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MySettingCell } from '../components/MySettingCell';
import { SettingMenu } from '../components/SettingMenu';
import { SettingItemType } from '../constants/settingItems';
import { getSecurityMenu } from '../functions/settingMenus';
import { useHasPinCode } from '../hooks/useHasPinCode';

/**
 * Returns a handler instead of navigating at once, since the table below is built when the module
 * loads, before there is a press.
 */
const openPinCode = (screenType: PinCodeSetupType) => () =>
  navigate(ScreenConstant.CLIENT_PINCODE_SETUP_SCREEN, { screenType });

/**
 * The keys are optional, so an item without an entry still compiles; pressing its row then does
 * nothing, thanks to the ?.() in renderItem.
 */
const actions: { [Item in SettingItemType]?: () => void } = {
  [SettingItemType.changePassword]: () => navigate(ScreenConstant.CHANGE_PASSWORD),
  [SettingItemType.pinCodeSetting]: openPinCode(PinCodeSetupType.TYPE_SETUP),
  [SettingItemType.pinCodeChange]: openPinCode(PinCodeSetupType.TYPE_CHANGE),
  // The empty object leaves out screenType, which that route declares as optional.
  [SettingItemType.pinCodeForget]: () => navigate(ScreenConstant.CLIENT_PINCODE_FORGET_VERIFY_SCREEN, {}),
  [SettingItemType.changePhoneNumber]: () => navigate(ScreenConstant.CHANGE_PHONE_NUMBER),
  [SettingItemType.deleteAccount]: () => navigate(ScreenConstant.DELETE_ACCOUNT),
};

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.LOGIN_AND_SECURE]: NoParams;
  }
}

export function LoginAndSecureScreen() {
  const { t } = useTranslation();
  const hasPinCode = useHasPinCode();
  return (
    <TitledScreen title={t('title_setting_login_and_secure')}>
      <SettingMenu
        sections={getSecurityMenu(hasPinCode)}
        renderItem={item => (
          <MySettingCell type={item} title={t(item)} hasIcon={false} onPress={() => actions[item]?.()} />
        )}
      />
    </TitledScreen>
  );
}
