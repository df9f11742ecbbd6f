/*
 * Shows what a customer sees of a business: the head of its page in three cases, and the screen of
 * a voucher. Two businesses are put into a store of this section while the module loads, and the
 * demo shop is requested when the section mounts. Its answer reaches the store through the
 * shopping watchers, and the voucher openers follow from it.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import type { BusinessModel } from '@/core/network/answers/business';
import { registerStore, useAppSelector } from '@/core/store/store';
import { runWatchers } from '@/core/store/watchers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { BusinessCategoryType } from '@/features/shops/business/constants/businessCategoryType';
import { fetchBusinessCategoriesSuccess } from '@/features/shops/business/data/businessSlice';
import { ClientCompanyInfoComponent } from '@/features/shops/commerce/components/ClientCompanyInfoComponent';
import {
  clientBusinessDetailSelector,
  clientGetBusinessDetailSuccess,
} from '@/features/shops/commerce/data/clientSlice';
import { clientViewBusinessDetail } from '@/features/shops/commerce/data/shoppingActions';
import { shoppingWatchers } from '@/features/shops/commerce/data/shoppingWorkers';
import { ClientVoucherDetailScreen } from '@/features/shops/commerce/screens/ClientVoucherDetailScreen';
import { createAppStore } from '../store';
import { Example, Openers } from './Example';

const { store, workers } = createAppStore();
const { COFFEE_BAKERY, COMPANY, RESTAURANT } = BusinessCategoryType;
store.dispatch(fetchBusinessCategoriesSuccess([{ type: COFFEE_BAKERY, name: 'Coffee and cakes' }]));
/**
 * Active but on a day off, with a name too long for one line and counts from 12 to 98,000, so
 * wrapping and large numbers show as well.
 */
const closed: BusinessModel = {
  id: 'closed',
  name: 'The little restaurant at the end of the road that you only find if you know it',
  business_areas: [RESTAURANT],
  is_active: true,
  is_day_off: true,
  reviews: { avg_star: 4.5 },
  vote_data: { top_3: 12, top_5: 1204, top_7: 98_000 },
  deposit_settings: { need_deposit: true },
};
const company = { id: 'company', name: 'Merri Creek Mutual', business_areas: [COMPANY] };
store.dispatch(clientGetBusinessDetailSuccess([closed, company]));
// The watchers have to run before the effect below dispatches, since a watcher started later would
// not see that action.
workers.run(runWatchers, shoppingWatchers);

/** The demo shop comes from the back-end, with its vouchers. */
const DEMO_SHOP = 'shop-onda';

const Head = ({ businessId }: { businessId: string }) => (
  <View style={{ paddingTop: normalize(70), backgroundColor: '#CBCBCB' }}>
    <ClientCompanyInfoComponent businessId={businessId} />
  </View>
);

/**
 * A component of its own because the selector hook needs the Provider above it.
 */
function Vouchers() {
  const [opened, setOpened] = useState<{ voucherId: string; isFromDynamicLink?: boolean }>();
  const voucherId = useAppSelector(clientBusinessDetailSelector(DEMO_SHOP))?.vouchers?.[0]?.id;
  // Until the shop has arrived with a voucher, spreading undefined adds nothing and one opener is
  // offered; afterwards there are three.
  const openers = {
    ...(voucherId && {
      'A voucher': () => setOpened({ voucherId }),
      'A voucher from a link': () => setOpened({ voucherId, isFromDynamicLink: true }),
    }),
    'A voucher that is gone': () => setOpened({ voucherId: 'gone' }),
  };
  // The key covers the link flag too, so switching between the two ways into the same voucher
  // mounts the screen afresh. Pressing the same opener twice gives an equal key and keeps it.
  return (
    <>
      <Openers name="Vouchers" of={openers} />
      {opened && (
        <View style={{ height: normalize(480), marginTop: Spacing.md }}>
          <ClientVoucherDetailScreen key={JSON.stringify(opened)} {...opened} />
        </View>
      )}
    </>
  );
}

/** What customers see of a business. */
export function CustomerSection() {
  // The store is registered before the request is dispatched, so code that looks up the registered
  // store meanwhile finds this one.
  useEffect(() => {
    registerStore(store);
    store.dispatch(clientViewBusinessDetail({ business_id: DEMO_SHOP }));
  }, []);
  return (
    <Provider store={store}>
      <Example name="Head of a shop’s page">
        <Head businessId={DEMO_SHOP} />
      </Example>
      <Vouchers />
      <Example name="A shop that is closed">
        <Head businessId="closed" />
      </Example>
      <Example name="A company">
        <Head businessId="company" />
      </Example>
    </Provider>
  );
}
