import { NavigationContext, type NavigationProp, type ParamListBase } from '@react-navigation/core';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { updateWalletPoint } from '@/core/store/walletSlice';
import { Spacing } from '@/core/ui/sizes';
import { fetchBusinessDetailSuccess } from '@/features/shops/business/data/businessSlice';
import { AnnouncementChannelSelect } from '@/features/wallet/components/AnnouncementChannelSelect';
import { BusinessWalletInfo } from '@/features/wallet/components/BusinessWalletInfo';
import { createAppStore } from '../store';
import { Example, tell } from './Example';

const { store } = createAppStore();
for (const [id, point] of [
  ['rich', 1200],
  ['poor', 0],
] as const) {
  store.dispatch(fetchBusinessDetailSuccess({ id }));
  store.dispatch(updateWalletPoint({ businessId: id, point }));
}

const channels = [
  { type: 'TOVIK', name: 'Tovik', icon: 'shop-bread.svg', is_active: true },
  { type: 'KAKAO', name: 'KakaoTalk', icon: 'latte.svg', fee: 15, is_active: true },
  { type: 'ZALO', name: 'Zalo', icon: 'beach.svg', fee: 10, is_active: false },
];

/** These parts fetch whenever their screen gains the focus. There is no screen here, so they never do. */
const navigation = { isFocused: () => false, addListener: () => () => {} } as unknown as NavigationProp<ParamListBase>;

export function WalletSection() {
  return (
    <Provider store={store}>
      <NavigationContext value={navigation}>
        <Example name="Channels of an announcement">
          <View style={{ gap: Spacing.md, paddingHorizontal: Spacing.md }}>
            <AnnouncementChannelSelect
              showBalancePoint
              title="With points"
              businessId="rich"
              channels={channels}
              onChannelListSelected={tell}
            />
            <AnnouncementChannelSelect
              showBalancePoint
              showErrorPoint
              title="Without"
              businessId="poor"
              channels={channels}
            />
            <AnnouncementChannelSelect title="To look at" enableSelection={false} channels={channels} />
          </View>
        </Example>
        <Example name="A business’s points">
          <BusinessWalletInfo businessId="rich" style={{ marginHorizontal: Spacing.md }} />
        </Example>
      </NavigationContext>
    </Provider>
  );
}
