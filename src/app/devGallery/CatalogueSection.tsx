/*
 * Shows the screens and dialogs in which an owner manages products, vouchers, menus and stamp
 * cards, without a route or a sign-in. While the module loads, it fills a store of its own, puts
 * local answers into businessApis and then starts the business watchers. CatalogueSection provides
 * the store and a small navigation object, and keeps the name of the open screen: choosing an
 * example sets it, leaving clears it and brings the list back. Dialogs go through the modal
 * registry instead, and the three registered here carry the store with them.
 */
import { NavigationContext, type NavigationProp, type ParamListBase } from '@react-navigation/core';
import { useEffect, useState } from 'react';
import type { ComponentType, ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { Provider } from 'react-redux';
import type { MenuGroupModel } from '@/core/network/answers/menus';
import type { ProductModel } from '@/core/network/answers/products';
import type { StampModel } from '@/core/network/answers/stamps';
import type { VoucherModel } from '@/core/network/answers/vouchers';
import { businessApis } from '@/core/network/services/laterRegistry';
import { runWatchers } from '@/core/store/watchers';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyImage } from '@/core/ui/images/MyImage';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal, registerModals } from '@/core/ui/modals/modalRegistry';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { addDays } from '@/core/utils/dates';
import { BusinessCategoryType } from '@/features/shops/business/constants/businessCategoryType';
import { RoleType } from '@/features/shops/business/constants/roles';
import { StampThemeType } from '@/features/shops/business/constants/stamps';
import {
  createOrUpdateProductCategorySuccess,
  fetchBusinessCategoriesSuccess,
  fetchBusinessDetailSuccess,
} from '@/features/shops/business/data/businessSlice';
import { businessWatchers } from '@/features/shops/business/data/workers/businessWatchers';
import { getUtilitiesDefault, getUtilitiesSuggestion } from '@/features/shops/catalogue/components/amenities';
import { CreateGroupMenuModal, CreateGroupModal } from '@/features/shops/catalogue/components/menuDialogs';
import { MyStamp } from '@/features/shops/catalogue/components/MyStamp';
import { getStampSmallList } from '@/features/shops/catalogue/components/stampThemes';
import { VoucherDetailScreen } from '@/features/shops/catalogue/components/VoucherDetailScreen';
import { CreateProductScreen } from '@/features/shops/catalogue/screens/CreateProductScreen';
import { VoucherManagerScreen } from '@/features/shops/catalogue/screens/VoucherManagerScreen';
import { createAppStore } from '../store';
import { Example, Openers, tell } from './Example';

const { store, workers } = createAppStore();
/**
 * Takes its parameter type from dispatch itself, so it accepts exactly what this store accepts.
 */
const put = (action: Parameters<typeof store.dispatch>[0]) => store.dispatch(action);

const { COFFEE_BAKERY, HOTEL } = BusinessCategoryType;
/**
 * The other shops below are spread from this one and name just what differs, so a new field here
 * reaches all of them.
 */
const cafe = {
  id: 'cafe',
  name: 'Onda Coffee',
  role: RoleType.OWNER,
  business_areas: [COFFEE_BAKERY],
  currency: 'KRW',
};
put(fetchBusinessCategoriesSuccess([{ type: COFFEE_BAKERY, name: 'Coffee and cakes' }]));
put(fetchBusinessDetailSuccess(cafe));
// The same café seen by a member of staff. It needs an id of its own, as the examples choose the
// role by choosing the businessId.
put(fetchBusinessDetailSuccess({ ...cafe, id: 'staff', role: RoleType.STAFF }));
put(fetchBusinessDetailSuccess({ ...cafe, id: 'hotel', name: 'Hotel Marée', business_areas: [HOTEL] }));
// A hotel without room types. It keeps the café's name, as the spread is not overridden there.
put(fetchBusinessDetailSuccess({ ...cafe, id: 'empty hotel', business_areas: [HOTEL] }));
const categories = [{ id: 'double', name: 'Double room', price_per_day: 120_000, price_per_hour: 20_000 }];
// Only the hotel gets a priced room type. The other shops have an empty list dispatched
// explicitly, so every shop put into the store above is covered. The keys must match the ids of
// those shops.
for (const [businessId, productCategoryList] of Object.entries({
  hotel: categories,
  cafe: [],
  staff: [],
  'empty hotel': [],
})) {
  put(createOrUpdateProductCategorySuccess({ businessId, productCategoryList, isOverriding: true }));
}

/**
 * Counted from the moment the module loads, so the first voucher is current whenever the gallery
 * is started.
 */
const inDays = (days: number) => addDays(new Date(), days).toISOString();
/**
 * The two differ on purpose in shape. The first takes 10 percent with a cap of 5000, which an
 * order of 50,000 reaches, and has a start and an end. The second takes a fixed 2000 and has no
 * dates at all.
 */
const vouchers: VoucherModel[] = [
  {
    id: 'first',
    name: 'Your first visit to the café by the river',
    discount_code: 'ONDA10',
    discount_type: 'by_percent',
    discount_percent: 10,
    maximum_discount_amount: 5000,
    minimum_order_value: 20_000,
    currency: 'KRW',
    start_time: inDays(-30),
    end_time: inDays(0.5),
  },
  {
    id: 'rain',
    name: 'Rainy days',
    discount_code: 'RAIN',
    discount_type: 'fixed',
    discount_amount: 2000,
    minimum_order_value: 10_000,
    currency: 'KRW',
  },
];
/**
 * Separate from vouchers because deleting replaces this list. It belongs to the module, so a
 * deleted voucher stays away after the section is closed and opened again, until the module is
 * loaded anew.
 */
let listed = vouchers;

/** Nobody is signed in here, so these answer in place of the back-end. What would be sent is shown. */
const answers = {
  generateProductCode: async () => 'Table 8',
  // A single rule, marked as suggested by default and without any prices.
  fetchPriceAdjustmentList: async () => ({
    price_adjustment_rules: [{ id: 'new year', product_suggest_default: true }],
  }),
  fetchBusinessProductList: async () => ({ products: [] }),
  // The spread comes last, so an id sent along wins over 'new'. That goes for an id that is
  // present but undefined too.
  createProduct: async (product: object) => {
    tell(product);
    return { id: 'new', ...product };
  },
  // Follows the same order as createProduct: 'room' is just the fallback for a product sent
  // without an id.
  updateProduct: async (product: object) => {
    tell(product);
    return { id: 'room', ...product };
  },
  // Shows the request and changes nothing, since the product list is answered as empty anyway.
  deleteProduct: async (product: object) => tell(product),
  // Reads listed at the time of the call, so fetching again after a deletion gives the shorter
  // list.
  fetchListVoucher: async () => ({ vouchers: listed }),
  // An id that is not in the list leaves it as it was, and the call still succeeds.
  deleteVoucher: async ({ voucher_id }: { voucher_id: string }) => {
    listed = listed.filter(({ id }) => id !== voucher_id);
  },
  // Here the fixed values come after the spread and win over what was sent: a setting with
  // voucher_min_age 30 comes back with 20. The other fields return unchanged.
  updateVoucherSetting: async (setting: object) => ({
    ...setting,
    voucher_gender: 2,
    voucher_min_age: 20,
    voucher_max_age: 39,
    voucher_distance: 1.5,
  }),
  // New and renamed groups are echoed like the products, with an id filled in where none was sent.
  menuGroupCreate: async (group: object) => {
    tell(group);
    return { id: 'drinks', ...group };
  },
  menuGroupUpdate: async (group: object) => {
    tell(group);
    return { id: 'cakes', ...group };
  },
};
// Writes onto the shared object, so other code that calls these methods through it gets the local
// answers too once this module is loaded. Methods not named in answers keep their own behaviour.
Object.assign(businessApis, answers);
// Started at module load and not in an effect, so opening the section a second time does not add a
// second set of watchers. It comes after the answers are in place, so no request from a watcher
// can run ahead of them.
workers.run(runWatchers, businessWatchers);

/** Modals are rendered outside the section, where there is no store. */
const withStore =
  <Props extends object>(Modal: ComponentType<Props>) =>
  (props: Props) => (
    <Provider store={store}>
      <Modal {...props} />
    </Provider>
  );
/**
 * Wrapped once at module level, so each modal keeps the same component type. Wrapping during a
 * render would make a new type every time, and React would mount the modal afresh and drop its
 * state.
 */
const modals = {
  [ModalName.ADMIN_VOUCHER_DETAIL]: withStore(VoucherDetailScreen),
  [ModalName.CREATE_GROUP_MODAL]: withStore(CreateGroupModal),
  [ModalName.CREATE_GROUP_MENU_MODAL]: withStore(CreateGroupMenuModal),
};

/**
 * Used for three examples: at a hotel with prices, at one without, and with open orders. One
 * amenity has no name and the other has one, so both cases reach the form.
 */
const room: Partial<ProductModel> = {
  id: 'room',
  name: '301',
  type: 'RENT_AND_STAY',
  capacity: 4,
  standard_num_of_person: 2,
  description: 'A quiet room over the garden.',
  utilities: [
    { id: 'water', type: 'free_water', is_default: true },
    { id: 'bath', type: '105', name: 'Bath' },
  ],
};

/**
 * The values are functions, so an element is created when its screen is shown and not before. The
 * keys are both the captions in the list and the state that picks the screen.
 */
const screens: Record<string, () => ReactNode> = {
  'A new table': () => <CreateProductScreen businessId="cafe" />,
  'A new room': () => <CreateProductScreen businessId="hotel" />,
  'A room': () => <CreateProductScreen businessId="hotel" productUpdate={room} />,
  'A room without prices': () => <CreateProductScreen businessId="empty hotel" productUpdate={room} />,
  'A room with open orders': () => (
    <CreateProductScreen businessId="hotel" productUpdate={{ ...room, have_active_kiosk_groups: true }} />
  ),
  'A table, for the staff': () => (
    <CreateProductScreen businessId="staff" productUpdate={{ id: 'table', name: 'Table 3', type: 'ALLOW_BOOKING' }} />
  ),
  'The voucher manager': () => <VoucherManagerScreen businessId="cafe" />,
  'The voucher manager, for the staff': () => <VoucherManagerScreen businessId="staff" />,
};

/**
 * The base of the rewards below, which mostly change the tick_index, the cell where the reward
 * sits.
 */
const coffee = { id: 'coffee', tick_index: 5, reward_name: 'A coffee of your choice', reward_type: 'gift' };
const discount = { ...coffee, reward_type: 'voucher', discount_percent: 10, discount_amount_type: 'maximum' };
/**
 * With 6 of 10 stamps collected, the three rewards cover three cases: the one at 5 has been
 * exchanged, the one at 6 has just been reached, and the one at 10 is still ahead. The second card
 * shortens the row to 7, so its last reward lies beyond the end. Changing the 6 or the 10 means
 * moving the rewards as well.
 */
const stamp: Partial<StampModel> = {
  name: 'The tenth cup is on us',
  max_tick: 10,
  current_user_stamp_tick: 6,
  end_date: '2027-03-01',
  dynamic_link: 'https://example.com/STAMP/1',
  business: { name: 'Onda Coffee' },
  rewards: [
    { ...coffee, is_exchanged_reward: true },
    { ...coffee, tick_index: 6 },
    { ...coffee, tick_index: 10 },
  ],
};
const cakes: MenuGroupModel = {
  id: 'cakes',
  name: 'Cakes',
  is_active: true,
  menu_items: [{ id: 'tart' }, { id: 'pie' }],
};

/**
 * When a reward is placed, the chosen index is 3, and so is the tick_index of the first reward in
 * the list, so the dialog meets a cell that is taken. The cell for the customer uses the discount
 * of 10 percent with a maximum of 5000, the one for the owner the plain coffee.
 */
const dialogs = {
  'A reward': () =>
    openModal(ModalName.REWARD_DETAIL, { data: { ...coffee, instruction_use: 'Show the card before you order.' } }),
  'Place a reward': () =>
    openModal(ModalName.CHOOSE_STAMP_REWARD_MODAL, {
      data: coffee,
      indexSelected: 3,
      listRewards: [
        { ...coffee, tick_index: 3 },
        { ...coffee, tick_index: 10 },
      ],
      callback: tell,
    }),
  'A cell, for the customer': () =>
    openModal(ModalName.STAMP_POPUP, {
      stamp_data: { ...discount, maximum_discount_amount: 5000, currency: 'KRW' },
      isSelected: true,
      expired_date: { start_date: '2026-01-01', end_date: '2027-03-01' },
      onPressCollect: () => tell('use'),
    }),
  'A cell, for the owner': () => openModal(ModalName.STAMP_POPUP, { stamp_data: coffee, isAdmin: true }),
  'A new menu group': () => openModal(ModalName.CREATE_GROUP_MODAL, { businessId: 'cafe' }),
  'Rename a menu group': () => openModal(ModalName.CREATE_GROUP_MODAL, { businessId: 'cafe', groupData: cakes }),
  'A menu group for a form': () =>
    openModal(ModalName.CREATE_GROUP_MENU_MODAL, { businessId: 'cafe', callback: group => tell('created', group) }),
  'A new option': () =>
    openModal(ModalName.CREATE_OPTION_MENU_MODAL, { options: [{ id: 'size', name: 'Size' }], callback: tell }),
};

/**
 * The const assertion keeps 'row' and 'wrap' as literal types; widened to string, they would not
 * fit the style props.
 */
const wrapped = { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.xs, paddingHorizontal: Spacing.md } as const;

/**
 * Turns the names of the screens into openers, so a new entry in screens appears by itself. The
 * default amenities go through a Map because type is the React key and must not repeat: for types
 * a, b, a the Map keeps two entries, a in first place but with the later value. Of the suggested
 * amenities, those at index 0, 5, 10 and so on show their selected icon, so both looks appear in
 * one list.
 */
const Examples = ({ open }: { open: (screen: string) => void }) => (
  <ScrollView>
    <Openers
      name="Screens of an owner"
      of={Object.fromEntries(Object.keys(screens).map(name => [name, () => open(name)]))}
    />
    <Openers name="Dialogs of stamps and menus" of={dialogs} />
    <Example name="Stamp cards">
      <View style={{ gap: Spacing.md, paddingHorizontal: Spacing.md }}>
        <MyStamp showShadow stamp={stamp} onItemPress={tell} />
        <MyStamp isShowDesc isShowMask stamp={{ ...stamp, max_tick: 7 }} />
        <MyStamp isShowGiveButton stamp={{ ...stamp, theme_type: 'RESTAURANT_1' }} />
      </View>
    </Example>
    <Example name="Pictures to choose from">
      <View style={wrapped}>
        {getStampSmallList().map(({ type, uri }) => (
          <MyImage
            key={type}
            source={uri}
            containerStyle={{
              width: normalize(109),
              height: normalize(64),
              borderRadius: RadiusSizes.xs,
              overflow: 'hidden',
            }}
          />
        ))}
      </View>
    </Example>
    <Example name="Pictures behind the cells">
      <View style={{ gap: Spacing.xs, paddingHorizontal: Spacing.md }}>
        {Object.values(StampThemeType).map(theme_type => (
          <MyStamp key={theme_type} stamp={{ ...stamp, theme_type, name: theme_type }} />
        ))}
      </View>
    </Example>
    <Example name="Amenities">
      <View style={wrapped}>
        {[...new Map(getUtilitiesDefault().map(amenity => [amenity.type, amenity])).values()].map(
          ({ type, name, icon }) => (
            <View key={type} style={{ flexDirection: 'row', gap: Spacing.xxs }}>
              {icon}
              <MyTextXs>{name}</MyTextXs>
            </View>
          ),
        )}
        {getUtilitiesSuggestion(true).map(({ type, icon, iconSelected }, index) => (
          <View key={type}>{index % 5 === 0 ? iconSelected : icon}</View>
        ))}
      </View>
    </Example>
  </ScrollView>
);

/** What an owner sells, with vouchers and stamp cards. The screens have no route: they belong to the shops' platform. */
export function CatalogueSection() {
  useEffect(() => registerModals(modals), []);
  // Undefined stands for the list of examples. The list and a screen replace each other, so a
  // screen starts afresh each time it is opened.
  const [shown, setShown] = useState<string>();
  const leave = () => setShown(undefined);
  // Made in the state initializer so that screens see the same object on every render. Keeping the
  // first leave is harmless, as it uses nothing but the setter, which React keeps stable. The cast
  // hides that there are just five members: a screen that calls another one, such as navigate,
  // would throw.
  const [navigation] = useState(
    () =>
      ({
        isFocused: () => true,
        // Returns a function that does nothing, because callers expect to be given one for
        // unsubscribing.
        addListener: () => () => {},
        // True, so a screen that asks before going back does go on to goBack. Going back and
        // dispatching any action both end in leave, whatever the action says.
        canGoBack: () => true,
        goBack: leave,
        dispatch: leave,
      }) as unknown as NavigationProp<ParamListBase>,
  );
  // The navigation context wraps the list as well as the screens, so hooks that read it find the
  // same object in both.
  return (
    <Provider store={store}>
      <NavigationContext value={navigation}>
        {shown ? (
          <View style={globalStyles.fill}>
            <MyPrimaryTextButton title="All examples" onPress={leave} style={{ padding: Spacing.xs }} />
            {screens[shown]?.()}
          </View>
        ) : (
          <Examples open={setShown} />
        )}
      </NavigationContext>
    </Provider>
  );
}
