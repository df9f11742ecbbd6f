import CirclePlus from 'lucide-react-native/icons/circle-plus';
import { Fragment } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { SettlementAccount } from '@/core/network/answers/bankAccounts';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { formatCount } from '@/core/utils/number';
import { SettlementAccountItem } from '../components/SettlementAccountItem';
import { MOST_ACCOUNTS } from '../functions/accounts';
import { useChosenAccount } from '../hooks/useChosenAccount';
import { useUserSettlementAccountList } from '../hooks/useUserSettlementAccountList';

interface ChooseAccountParams {
  title?: string;
  /** Ticked at first. */
  selected?: SettlementAccount;
  /** Gets the ticked account, or an empty record if there is none. */
  callback?: (account: Partial<SettlementAccount>) => void;
  /** The text of the button below. */
  buttonName?: string;
  /** False for accounts that can't be ticked. */
  isChooseSettlementAccount?: boolean;
  /** False for a list without the button below. */
  isChooseAddress?: boolean;
  /** Whose colours the screen takes. */
  businessId?: string | number;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHOOSE_ACCOUNT_SETTLEMENT_SCREEN]: ChooseAccountParams;
  }
}

const NO_ACCOUNTS: readonly SettlementAccount[] = [];

/** The accounts on which the person receives money: to choose one, and to look after them. */
export function ChooseAccountSettlementScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.CHOOSE_ACCOUNT_SETTLEMENT_SCREEN);
  const { callback, isChooseSettlementAccount = true, isChooseAddress = true, businessId } = params;
  const title = params.title ?? t('title_info_settlement_account');
  const { color } = useCustomTheme(businessId);
  const { settlementAccountList, error, refetch } = useUserSettlementAccountList(false);
  const accounts = settlementAccountList ?? NO_ACCOUNTS;
  const { chosen = {}, choose } = useChosenAccount(settlementAccountList, params.selected);

  function submit() {
    goBack();
    if (callback) callback(chosen);
    else
      myEmitter.emit(EmitEventConstant.ACCOUNT_SETTLEMENT_CHANGED, { action: 'SELECTED', settlementAccount: chosen });
  }

  const content = (
    <ScrollView style={globalStyles.fill}>
      {accounts.length !== MOST_ACCOUNTS && (
        <>
          <MyTouchableOpacity
            style={styles.add}
            onPress={() => navigate(ScreenConstant.ACCOUNT_SETTLEMENT_SCREEN, { title })}
          >
            <CirclePlus size={normalize(22)} color={color.primary} />
            <MyTextSm>{t('btn_choose_settlement_account_add')}</MyTextSm>
          </MyTouchableOpacity>
          <MyDivider />
        </>
      )}
      <View role={isChooseSettlementAccount ? 'radiogroup' : undefined}>
        {accounts.map((account, index) => (
          <Fragment key={account.id}>
            {index > 0 && <MyDivider />}
            <SettlementAccountItem
              item={account}
              businessId={businessId}
              isSelected={'id' in chosen && account.id === chosen.id}
              onSelectSettlementAccount={isChooseSettlementAccount ? choose : undefined}
            />
          </Fragment>
        ))}
      </View>
    </ScrollView>
  );
  const standIn = error ? <FailedRequest message={error} onRetry={() => void refetch()} /> : <HomeLoading />;

  return (
    <TitledScreen title={title}>
      <View style={[styles.banner, { backgroundColor: color.primaryLight }]}>
        <MyTextMediumSm>
          {t('title_settlement_account_list_header').format(formatCount(settlementAccountList?.length), MOST_ACCOUNTS)}
        </MyTextMediumSm>
      </View>
      {settlementAccountList ? content : standIn}
      {isChooseAddress && (
        <MyPrimaryBottomButton
          title={params.buttonName ?? t('btn_settlement_account_manager_save')}
          color={color.primary}
          titleColor={color.primaryContrast}
          onPress={submit}
        />
      )}
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  banner: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  add: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, padding: Spacing.md },
});
