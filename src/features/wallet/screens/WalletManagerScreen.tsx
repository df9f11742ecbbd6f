import { useState, type ComponentType } from 'react';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyTabView } from '@/core/ui/tabs/MyTabView';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import { WalletStickerScreen } from '../components/WalletStickerScreen';
import { WalletTokenStatisticScreen } from '../components/WalletTokenStatisticScreen';
import { WalletTabType } from '../constants/walletTypes';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.WALLET_MANAGER_SCREEN]: { tab?: WalletTabType };
  }
}

/** Nothing stands there yet. */
const WalletEmojiScreen = () => <EmptyScreen />;

const tabs: { type: WalletTabType; title: TextKey; Content: ComponentType }[] = [
  { type: WalletTabType.V_POINT, title: 'title_wallet_token', Content: WalletTokenStatisticScreen },
  { type: WalletTabType.V_MONEY, title: 'title_wallet_v_money', Content: WalletEmojiScreen },
  { type: WalletTabType.STICKER, title: 'title_wallet_sticker', Content: WalletStickerScreen },
];

export function WalletManagerScreen() {
  const { t } = useTranslation();
  const { width } = useWindowInfo();
  const { tab = WalletTabType.V_POINT } = useRouteParams(ScreenConstant.WALLET_MANAGER_SCREEN);
  const [selected, setSelected] = useState<number | string | undefined>(tab);
  const Content = tabs.find(({ type }) => type === selected)?.Content;
  return (
    <TitledScreen title={t('title_wallet')}>
      <MyTabView
        width={width}
        filterTags={tabs.map(({ type, title }) => ({ type, name: t(title) }))}
        filterTag={selected}
        onTabPress={setSelected}
        style={{ flexGrow: 0 }}
      />
      {Content && <Content />}
    </TitledScreen>
  );
}
