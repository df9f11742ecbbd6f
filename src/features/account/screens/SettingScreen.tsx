/*
 * Shows the settings menu and turns a press on a row into navigation, a support chat or a logout
 * question. `getSettingMenu` picks the sections by whether somebody is signed in, and each row's
 * `SettingItemType` is its single key: it gives the title, the badge and the action. All presses
 * go through one debounced handler, which looks the action up in the map from `useActions`. To add
 * a row, the menu, the translation and that map have to agree on the item.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { TERMS_URL } from '@/core/network/endpoints';
import { logout } from '@/core/store/personalData';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { useAuth } from '@/core/store/useAuth';
import { TouchableOpacity } from '@/core/ui/buttons/touchables';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FontSizes } from '@/core/ui/sizes';
import { openChatSupport } from '@/core/utils/actions/links';
import { showAlertDialog } from '@/core/utils/feedback';
import { useDebounce } from '@/core/utils/hooks/useDebounce';
import { getAppVersionCode } from '@/core/utils/identity';
import { AdvertiseShoppingMallScreenType } from '@/features/shoppingMall/constants/advertiseShoppingMall';
import { MySettingCell } from '../components/MySettingCell';
import { SettingMenu } from '../components/SettingMenu';
import { SettingItemType } from '../constants/settingItems';
import { getUnreadReplyCount, versionCode } from '../data/settingSelectors';
import { getSettingMenu, isNewerBuild } from '../functions/settingMenus';

/** The texts of this menu follow the chosen text size, as far as its rows have room for them. */
const bounds = { minFontSize: FontSizes.sm, maxFontSize: FontSizes.xl };

/**
 * Maps items to what a press does. The map is partial, so an item without an entry is allowed: the
 * caller uses `?.()`, and a press on such a row does nothing.
 */
function useActions(): { [Item in SettingItemType]?: () => void } {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();

  // Asks first, and dispatches the logout from the OK button alone. The cancel button has no
  // handler of its own, so pressing it changes nothing here.
  const confirmLogout = () =>
    showAlertDialog({
      title: t('title_auth_logout'),
      message: t('title_auth_logout_confirm'),
      buttons: [
        { text: t('btn_auth_logout_cancel'), style: 'cancel' },
        { text: t('btn_auth_logout_ok'), onPress: () => void dispatch(logout({})) },
      ],
    });

  return {
    [SettingItemType.information]: () => navigate(ScreenConstant.EDIT_USER_INFO),
    [SettingItemType.loginAndSecure]: () => navigate(ScreenConstant.LOGIN_AND_SECURE),
    // The mall settings screen is told by `screenType` which case it is opened for; here that is
    // the profile.
    [SettingItemType.advertiseInProfile]: () =>
      navigate(ScreenConstant.ADVERTISE_SHOPPING_MALL_SETTING_SCREEN, {
        screenType: AdvertiseShoppingMallScreenType.PROFILE,
      }),
    [SettingItemType.fontSizeSetting]: () => navigate(ScreenConstant.SETTING_FONT_SIZE_SCREEN),
    // Says explicitly that the language screen is opened from the settings and not from the login.
    [SettingItemType.language]: () => navigate(ScreenConstant.SETTING_LANGUAGE, { isFromLogin: false }),
    [SettingItemType.notification]: () => navigate(ScreenConstant.SETTING_NOTIFICATION),
    [SettingItemType.personal]: () => navigate(ScreenConstant.PRIVACY_SETTING_SCREEN),
    [SettingItemType.introduction]: () => navigate(ScreenConstant.INTRODUCTION),
    [SettingItemType.supportCenter]: () => void openChatSupport(),
    [SettingItemType.termsService]: () =>
      navigate(ScreenConstant.WEBVIEW, { title: t('title_setting_terms_service'), url: TERMS_URL }),
    [SettingItemType.settingLogout]: confirmLogout,
  };
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.SETTING]: NoParams;
  }
}

export function SettingScreen() {
  const { t } = useTranslation();
  const isSignedIn = useAuth();
  // `versionCode` is itself the selector and is passed on uncalled, whereas `getUnreadReplyCount`
  // in the next line is called first and returns the selector.
  const announcedBuild = useAppSelector(versionCode);
  const unreadReplies = useAppSelector(getUnreadReplyCount());
  const actions = useActions();
  // One guard for all rows: two fingers open one screen.
  const press = useDebounce((item: SettingItemType) => actions[item]?.(), 1200);

  // A boolean says whether there is something new, a number how many replies are unread. Items not
  // listed here get undefined. Introduction is the one row drawn with a dot, which suits its true
  // or false value.
  const badges: { [Item in SettingItemType]?: number | boolean } = {
    [SettingItemType.introduction]: isNewerBuild(announcedBuild, getAppVersionCode()),
    [SettingItemType.supportCenter]: unreadReplies,
  };

  // The same font bounds go to the menu and to every cell, so both scale their text within one
  // range.
  return (
    <TitledScreen title={t('title_setting')}>
      <SettingMenu
        sections={getSettingMenu(isSignedIn)}
        textSizing={{ enableScaleFont: true, ...bounds }}
        renderItem={item => (
          <MySettingCell
            type={item}
            title={t(item)}
            badge={badges[item]}
            isDotBadge={item === SettingItemType.introduction}
            {...bounds}
            PressableComponent={TouchableOpacity}
            onPress={press}
          />
        )}
      />
    </TitledScreen>
  );
}
