/*
 * Shows one form for two cases, the person's profile and a chat, which differ only in texts, in
 * the hook that loads the setting and in the function that saves it. Edits live apart from the
 * loaded setting: the choice in AdvertSetting, the changed adverts in the setting hook, and both
 * go into one draft. Submitting checks the form, asks for the newest setting, merges the edits
 * into it and saves the result. The save is held back if the merge brings up a payment that the
 * form had not shown.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { endForm, useFormPage } from '@/core/navigation/formPages';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { ShoppingMallChange } from '@/core/network/services/shoppingMallRequests';
import { getKeptDraft } from '@/core/storage/keptDrafts';
import { getUid } from '@/core/storage/signInKeys';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { SaveScreen } from '@/core/ui/layout/SaveScreen';
import { ScreenStateType, useMultipleStateHook } from '@/core/ui/lists/screenStates';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { openChatSupport } from '@/core/utils/actions/links';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showError } from '@/core/utils/feedback';
import { formatPoint } from '@/features/wallet/functions/formatPoint';
import { useWalletToken } from '@/features/wallet/hooks/useWalletToken';
import { AdvertForm } from '../components/AdvertForm';
import { MyHorizontalValue } from '../components/MyHorizontalValue';
import { AdvertiseShoppingMallScreenType, AdvertiseShoppingMallType } from '../constants/advertiseShoppingMall';
import {
  changeFor,
  followNewest,
  getStoredChoice,
  isPaymentNeeded,
  ownerOf,
  type SentAdvert,
} from '../functions/advertChoice';
import {
  useAdvertiseShoppingMallProfile,
  useGroupShoppingMall,
  type KeptAdvert,
  type ShoppingMallSettingState,
} from '../hooks/useShoppingMallSetting';
import { useUpdateAdvertiseShoppingMall, useUpdateGroupShoppingMall } from '../hooks/useUpdateShoppingMall';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.ADVERTISE_SHOPPING_MALL_SETTING_SCREEN]: {
      screenType: AdvertiseShoppingMallScreenType;
      /** The chat, for `CHAT`. */
      groupId?: string;
    };
  }
}

/**
 * Shown only while the choice needs payment; the two values are for display and don't decide
 * whether the save goes ahead.
 */
function Payment({ fee, balance }: { fee?: number | null; balance?: number | null }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <>
      <MyDivider isDark />
      <MyHorizontalValue
        boldTitle
        boldValue
        title={t('title_setting_advertise_business_point_amount')}
        value={formatPoint(fee)}
        valueStyle={{ color: color.accents.primary }}
        style={styles.payment}
      />
      <MyDivider isDark />
      <MyHorizontalValue
        boldTitle
        boldValue
        title={t('title_wallet_topup_current_balance')}
        value={formatPoint(balance)}
        style={styles.payment}
      />
    </>
  );
}

function Support() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyTouchableOpacity onPress={openChatSupport} style={[styles.support, { borderColor: color.interface[30] }]}>
      <MyTextSm
        markup={t('title_more_support_center')}
        textActionHighlightStyle={[styles.action, { color: color.secondary }]}
      />
    </MyTouchableOpacity>
  );
}

interface AdvertSettingProps {
  title: string;
  switchLabel: string;
  setting: ShoppingMallSettingState;
  /**
   * Resolves to whether the save succeeded; the form and its draft end only on true.
   */
  save: (change: ShoppingMallChange) => Promise<boolean>;
}

function AdvertSetting({ title, switchLabel, setting, save }: AdvertSettingProps) {
  const { t } = useTranslation();
  const { advertiseResponse, shoppingMallMap, error } = setting;
  const owner = ownerOf(advertiseResponse);
  const { walletToken } = useWalletToken(getUid(), false);
  const { renderByState } = useMultipleStateHook(() => void setting.fetchData());
  const { keptAs, changed } = setting;
  // The first half of the kept draft. The setting hook restores the other half, `changed`, under
  // the same name, so both must keep using keptAs.
  const [chosen, setChosen] = useState(() => getKeptDraft<KeptAdvert>(keptAs)?.chosen);
  // With neither half touched there is no draft, so merely opening the screen counts as no change.
  useFormPage(keptAs, chosen || changed ? ({ chosen, changed } satisfies KeptAdvert) : undefined);
  // Kept for as long as the screen is mounted, so the next press can take the previous attempt
  // into account.
  const [lastSent, setLastSent] = useState<SentAdvert>();
  // The person's choice wins over the stored one. While nothing is loaded this falls back to a
  // hidden advert of the type TOVIK_BUSINESS.
  const choice = chosen ?? getStoredChoice(advertiseResponse, owner);
  // A visible LINK advert with an expiry date and 12 days left needs no payment; with 0 days left,
  // or without an expiry date, it does.
  const needsPayment = isPaymentNeeded(choice, owner);
  // A failed reload keeps the earlier answer but sets the error, so both have to be checked.
  const isLoaded = !!advertiseResponse && error === undefined;

  async function submit() {
    // Until the stored setting is known, saving would overwrite it.
    if (!isLoaded) return;
    // Checks what is on the screen before any request. A visible LINK advert with the value "onda"
    // stops here, because that is no web address; the same advert switched off passes, because
    // changeFor then falls back to the stored one.
    if (!changeFor(choice, shoppingMallMap, advertiseResponse)) {
      const isLink = choice.type === AdvertiseShoppingMallType.LINK;
      return showError(t(isLink ? 'invalid_link_format' : 'invalid_business_selector_empty'));
    }
    // Set only inside the callback below, so if that never runs, or the merge gives nothing to
    // save, no save follows.
    let change: ShoppingMallChange | undefined;
    await underOverlay(setting.ask, newest => {
      // advertiseResponse is still the setting that the person saw when pressing, as this function
      // holds the value of its own render. It is the base for telling their edits from what has
      // changed on the server.
      const merged = followNewest(advertiseResponse, { choice, adverts: shoppingMallMap }, newest, lastSent);
      setChosen(merged.choice);
      setting.follow(newest, merged.adverts);
      // Recorded before the save starts, so that if its answer gets lost, the next merge still
      // knows what was sent and on which setting it was based.
      setLastSent({ seen: newest, sent: merged });
      // Nobody pays for what another device has chosen before the form has said what it costs.
      const isPriceKnown = needsPayment || !isPaymentNeeded(merged.choice, ownerOf(newest));
      // For example, the form showed a free business advert and the merge yields a visible LINK
      // advert that has to be paid for: nothing is saved, the form now shows the price, and a
      // second press finds needsPayment true and goes ahead.
      if (isPriceKnown) change = changeFor(merged.choice, merged.adverts, newest);
    });
    // On false the form stays open with the merged values, ready for another press.
    if (change && (await save(change))) endForm(keptAs);
  }

  const button = (
    <MyPrimaryBottomButton
      isHideDivider={needsPayment}
      disable={!isLoaded}
      title={t(needsPayment ? 'btn_setting_advertise_business_pay_and_save' : 'btn_setting_advertise_business_save')}
      onPress={() => void submit()}
    />
  );
  // The fee is read from the LINK advert whatever the chosen type; isPaymentNeeded has already
  // ruled out TOVIK_BUSINESS.
  const bottom = (
    <>
      {needsPayment && <Payment fee={shoppingMallMap.LINK?.fee} balance={walletToken?.total_token} />}
      {button}
    </>
  );
  const form = (
    <MyKeyboardAvoidingView bottomComponent={bottom}>
      <AdvertForm
        switchLabel={switchLabel}
        isLoaded={isLoaded}
        choice={choice}
        onChoose={setChosen}
        adverts={shoppingMallMap}
        onChangeAdverts={setting.setShoppingMallMap}
        owner={owner}
      />
      <Support />
    </MyKeyboardAvoidingView>
  );
  // An error takes the place of the form, but the edits are held outside it and are still there
  // after a successful retry.
  const state =
    error === undefined ? { type: ScreenStateType.CONTENT } : { type: ScreenStateType.ERROR, message: error };
  // This gets the same submit as the button but not its disabled state, which is why submit checks
  // isLoaded itself.
  return (
    <SaveScreen title={title} onSave={submit}>
      {renderByState(state, form)}
    </SaveScreen>
  );
}

/**
 * Profile and chat are separate components because each calls its own loading hook, and React
 * doesn't allow hooks to be called conditionally.
 */
function ProfileAdvert() {
  const { t } = useTranslation();
  const setting = useAdvertiseShoppingMallProfile();
  const { updateAdvertiseShoppingMall } = useUpdateAdvertiseShoppingMall();
  return (
    <AdvertSetting
      title={t('title_setting_advertise_in_profile')}
      switchLabel={t('title_setting_advertise_business_profile_switch')}
      setting={setting}
      save={updateAdvertiseShoppingMall}
    />
  );
}

function ChatAdvert({ groupId }: { groupId: string }) {
  const { t } = useTranslation();
  const setting = useGroupShoppingMall(groupId);
  const { updateGroupShoppingMall } = useUpdateGroupShoppingMall();
  return (
    <AdvertSetting
      title={t('title_setting_advertise_in_chat')}
      switchLabel={t('title_setting_advertise_business_chat_switch')}
      setting={setting}
      save={change => updateGroupShoppingMall({ group_id: groupId, ...change })}
    />
  );
}

/** Sets up the shop that a person's profile or a chat shows. */
export function AdvertiseShoppingMallSettingScreen() {
  const { screenType, groupId = '' } = useRouteParams(ScreenConstant.ADVERTISE_SHOPPING_MALL_SETTING_SCREEN);
  return screenType === AdvertiseShoppingMallScreenType.CHAT ? <ChatAdvert groupId={groupId} /> : <ProfileAdvert />;
}

const styles = StyleSheet.create({
  payment: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  support: {
    alignItems: 'center',
    margin: Spacing.md,
    padding: Spacing.sm,
    borderWidth: normalize(1),
    borderRadius: RadiusSizes.md,
  },
  action: { ...globalStyles.fontWeightBold, textDecorationLine: 'underline' },
});
