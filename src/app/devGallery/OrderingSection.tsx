/*
 * Runs the ordering components against a Redux store made for this section. Two shops are shown:
 * one whose menu is written out below, and one whose menu and tables are fetched. The section's
 * own tree gets the store from a Provider, while its modals, rendered elsewhere, are each wrapped
 * in another Provider around the same store, so that the page and its modals share one state. The
 * store and the modals are registered once the section has mounted, and answers from the dialogs
 * end in a toast.
 */
import Armchair from 'lucide-react-native/icons/armchair';
import CalendarCheck from 'lucide-react-native/icons/calendar-check';
import { useEffect, useState } from 'react';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import type { ProductsAnswer } from '@/core/network/answers/products';
import { clientApis } from '@/core/network/services/laterRegistry';
import { registerStore } from '@/core/store/store';
import { MyRow } from '@/core/ui/layout/containers';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal, registerModals } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { MenuStatus } from '@/features/shops/catalogue/constants/menus';
import { BookingRequestComponent } from '@/features/shops/ordering/components/BookingRequestComponent';
import { CartComponent } from '@/features/shops/ordering/components/cart/CartComponent';
import { ClientCartDetailModal } from '@/features/shops/ordering/components/cart/ClientCartDetailModal';
import {
  getIconBillByKioskType,
  getPrintMethodConnectionIcon,
  kioskMenuData,
} from '@/features/shops/ordering/components/kiosk/kioskIcons';
import { KioskProductSort } from '@/features/shops/ordering/components/KioskProductSort';
import { ClientChooseMenuOptionModal } from '@/features/shops/ordering/components/menu/ClientChooseMenuOptionModal';
import { ClientEditMenuSizeModal } from '@/features/shops/ordering/components/menu/ClientEditMenuSizeModal';
import { ClientMenuItem } from '@/features/shops/ordering/components/menu/ClientMenuItem';
import { FreeUtilityMenuModal } from '@/features/shops/ordering/components/menu/FreeUtilityMenuModal';
import { GroupOrderType } from '@/features/shops/ordering/constants/groupOrders';
import { KioskBookingType } from '@/features/shops/ordering/constants/kioskOrderTypes';
import { updateMenuGroup } from '@/features/shops/ordering/data/orderSlice';
import { handleGetQrDetail } from '@/features/shops/ordering/data/scanShopCode';
import { kioskOrderData } from '@/features/shops/ordering/functions/kioskOrders';
import type { MenuSelection, OrderedMenu } from '@/features/shops/ordering/functions/menuSelection';
import type { RequestNote } from '@/features/shops/ordering/functions/orderTexts';
import { useCallStaff } from '@/features/shops/ordering/hooks/useCallStaff';
import { createAppStore } from '../store';
import { Example, Openers, tell } from './Example';

/**
 * Made once at module level, so its state is kept when the section is left and opened again.
 */
const { store } = createAppStore();
/**
 * The key under which the handwritten menu's state is stored. It differs from the id of the
 * fetched shop, which keeps the two apart in the one store.
 */
const businessId = 'shop';
const demoShop = 'shop-onda';
const currency = 'KRW';

/** Modals are rendered outside the section, where there is no store. */
const inStore =
  <Props extends object>(Modal: ComponentType<Props>) =>
  (props: Props) => (
    <Provider store={store}>
      <Modal {...props} />
    </Provider>
  );
/**
 * Wrapped once, outside any render: `inStore` returns a new component each time, and a new
 * component type would make React discard an open modal with its state.
 */
const modals = {
  [ModalName.CLIENT_CART_DETAIL]: inStore(ClientCartDetailModal),
  [ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL]: inStore(ClientChooseMenuOptionModal),
  [ModalName.CLIENT_EDIT_MENU_SIZE_MODAL]: inStore(ClientEditMenuSizeModal),
  [ModalName.FREE_UTILITY_MENU_MODAL]: inStore(FreeUtilityMenuModal),
};

/**
 * Defaults for a menu item. They are spread first, so an item can override them, as the cake does
 * with 3 left and the soup with 0.
 */
const onSale = { status: MenuStatus.AVAILABLE, remaining_quantity: 40, currency };
/**
 * An option can be chosen unless the last argument says otherwise; of those below, only soy milk
 * is unavailable.
 */
const option = (id: string, name: string, price: number, is_available = true) => ({
  id,
  name,
  price,
  currency,
  is_available,
});
/**
 * A required group that allows one choice. Its items cover an option at no extra price, one that
 * costs 500, and one that can't be had.
 */
const milk = {
  id: 'milk',
  name: 'Milk',
  is_required: true,
  total_options: 1,
  items: [option('cow', 'From the farm', 0), option('oat', 'Oat', 500), option('soy', 'Soy', 500, false)],
};
/**
 * The counterpart to `milk`: not marked as required, and with room for two choices.
 */
const extras = {
  id: 'extras',
  name: 'Extras',
  total_options: 2,
  items: [option('shot', 'Another shot', 700), option('syrup', 'Maple syrup', 300)],
};

/**
 * Three items for three situations: the latte has options and a discount of 500 for taking it
 * away, the cake has a long name, few left and set serving hours, and the soup is sold out. The
 * take-away example below picks the cake by its position, so the order matters.
 */
const menu: OrderedMenu[] = [
  {
    ...onSale,
    id: 'latte',
    name: 'Latte',
    description: 'Beans from the roaster next door, and milk to your taste.',
    price: 5500,
    avatar: 'latte.svg',
    is_best_seller: true,
    can_take_away: true,
    take_away_discount: 500,
    options: [milk, extras],
  },
  {
    ...onSale,
    id: 'cake',
    name: 'Carrot cake from Grandmother’s own recipe',
    description: 'Baked on weekends only.',
    price: 7000,
    avatar: 'cake.svg',
    is_proposal: true,
    remaining_quantity: 3,
    is_served_by_time: true,
    start_time: '11:00',
    end_time: '18:00',
  },
  { ...onSale, id: 'soup', name: 'Soup of the day', price: 9000, avatar: 'soup.svg', remaining_quantity: 0 },
];
/**
 * The name is also the id, so two utilities may not share a name.
 */
const free = (name: string): OrderedMenu => ({ ...onSale, id: name, name, price: 0 });
const utilities = [free('Napkins'), free('A glass of water'), free('A blanket')];
// Puts the utilities into the store in the form of a menu category, under the same `businessId`
// that the utility modal is opened with. Done at import, it is there before that modal can be
// opened.
store.dispatch(
  updateMenuGroup({ businessId, menuGroup: { category_data: [{ is_utility: true, menu_items: utilities }] } }),
);

/**
 * Shortens a selection for the toast: two lattes become `2 latte`.
 */
const namesOf = (chosen: MenuSelection[]) => chosen.map(({ quantity, originMenu }) => `${quantity} ${originMenu.id}`);
/**
 * Whether the shop is open is passed in by the caller, next to opening hours from 10 to 21. Both
 * cases can thus be opened at any time of day.
 */
const chooseKind = (isInWorkingTime: boolean) =>
  openModal(ModalName.KIOSK_ORDER, {
    data: kioskOrderData(),
    isShipping: true,
    isInWorkingTime,
    workingTime: { working_times: [{ start_time: '10:00', end_time: '21:00' }] },
    onPress: tell,
  });

const dialogs = {
  'At the shop, or not': () => chooseKind(true),
  'The same when it is closed': () => chooseKind(false),
  'A booking with or without a table': () =>
    openModal(ModalName.KIOSK_CHOOSE_BOOKING_MODAL, {
      dataList: [
        { type: KioskBookingType.NONE, title: 'Any table', icon: <CalendarCheck size={normalize(36)} /> },
        { type: KioskBookingType.CHOOSE_TABLE, title: 'One that I choose', icon: <Armchair size={normalize(36)} /> },
      ],
      onPress: tell,
    }),
};

/**
 * Returns a handler for one code. Before the data has arrived, or when the shop has no table or
 * dish, `thing` is undefined and a press does nothing. The handler is made again on each render,
 * so it picks up the fetched item.
 */
const scan = (thing?: { id: string }) => () => void (thing && handleGetQrDetail(thing));

/** A table of the demo shop, with its menu. Whoever is signed in can order. */
function DemoShop() {
  const [menuItems, setMenuItems] = useState<OrderedMenu[]>([]);
  const [tableData, setTable] = useState<{ id: string }>();
  // Loads once per mount, one request after the other, and fills the state only when both have
  // answered, so dishes don't appear without the table that they are ordered at.
  useEffect(() => {
    void (async () => {
      const shop = { business_id: demoShop };
      const menuGroup = await clientApis.fetchMenuList(shop);
      const { products } = (await clientApis.fetchProductsInBusiness(shop)) as ProductsAnswer;
      // Joins the items of all categories into one list. A missing category list or a category
      // without items counts as empty.
      setMenuItems(menuGroup.category_data?.flatMap(({ menu_items }) => menu_items ?? []) ?? []);
      // The shop's tables come as products; the first is taken, and it stays undefined when there
      // are none.
      setTable(products[0]);
    })();
  }, []);
  return (
    <Example name="The demo shop">
      {menuItems.map(item => (
        <ClientMenuItem key={item.id} canOrder isShowDivider menu={item} businessId={demoShop} />
      ))}
      <CartComponent businessId={demoShop} currency={currency} tableData={tableData} />
      <Openers name="Its printed codes" of={{ 'At a table': scan(tableData), 'On the menu': scan(menuItems[0]) }} />
    </Example>
  );
}

/**
 * Opens the same modal in two roles. Guests get a `callback` that calls the staff for this table's
 * group order; the staff variant has `isStaff` instead and no callback. It has to be rendered
 * below the Provider, as this section's other parts are.
 */
function AtTheTable() {
  const { callStaff } = useCallStaff();
  const table = { businessId, groupId: 'table' };
  const callback = () => callStaff({ group_order_id: table.groupId });
  return (
    <Openers
      name="At the table"
      of={{
        'What guests need': () => openModal(ModalName.FREE_UTILITY_MENU_MODAL, { ...table, callback }),
        'The same for the staff': () => openModal(ModalName.FREE_UTILITY_MENU_MODAL, { ...table, isStaff: true }),
      }}
    />
  );
}

/** An opener that keeps the request, as the order screens do. */
function Requests() {
  // Undefined until a request has been confirmed, so the first opening starts without a selection.
  const [requestSelected, setRequest] = useState<RequestNote>();
  // Made on each render, so it passes the request confirmed last, and the modal opens again with
  // that choice.
  const choose = () =>
    openModal(ModalName.BOOKING_REQUEST_MODAL, {
      requestSelected,
      onConfirmRequestPayment(request) {
        // Without this the modal would forget the choice at its next opening; the toast alone
        // keeps nothing.
        setRequest(request);
        tell(request);
      },
    });
  return <Openers name="Requests" of={{ 'A request': choose }} />;
}

/** What customers see when they order. */
export function OrderingSection() {
  // Modals are opened by name, so they have to be registered before a button is pressed; an effect
  // on mount is early enough for that. There is no cleanup, so both registrations stay in force
  // after the section is left.
  useEffect(() => {
    registerStore(store);
    registerModals(modals);
  }, []);
  // Passes only the shop's id. The cart's contents reach the modal through the store that
  // `inStore` wraps around it.
  const toCart = () => openModal(ModalName.CLIENT_CART_DETAIL, { businessId });
  // The first two carts have the same `businessId` and store and differ in their props: the second
  // is in booking mode, with a table and a minimum deposit of 20,000. In the first, the chosen
  // items are spread into `tell`, so two lattes and a cake show as `["2 latte","1 cake"]`.
  return (
    <Provider store={store}>
      <Example name="A shop’s menu">
        {menu.map(item => (
          <ClientMenuItem key={item.id} canOrder isShowDivider menu={item} businessId={businessId} />
        ))}
        <CartComponent
          businessId={businessId}
          currency={currency}
          onPressCart={toCart}
          onMenuSelected={chosen => tell(...namesOf(chosen))}
        />
      </Example>
      <Example name="The cart of a booking">
        <CartComponent
          needShowDepositDescription
          isBookingNow
          minimumDeposit={20_000}
          tableData={{ id: 'window' }}
          businessId={businessId}
          currency={currency}
          onPressCart={toCart}
        />
      </Example>
      <DemoShop />
      <AtTheTable />
      <Openers name="How to order" of={dialogs} />
      <Requests />
      <Example name="A note">
        <BookingRequestComponent note={[{ key: 'other', content: 'We bring a dog.' }]} />
      </Example>
      <Example name="To take away">
        <ClientMenuItem canOrder menu={menu[1]!} kioskType={GroupOrderType.TAKE_AWAY} businessId={businessId} />
      </Example>
      <Example name="Pictures of the order chat, bills and printers">
        <MyRow style={{ gap: Spacing.md, marginHorizontal: Spacing.md }}>
          {kioskMenuData().map(({ id, icon, name }) => (
            <MyRow key={id} style={{ gap: Spacing.xs }}>
              {icon}
              <MyTextSm>{name}</MyTextSm>
            </MyRow>
          ))}
          {getIconBillByKioskType(GroupOrderType.TAKE_AWAY)}
          {getIconBillByKioskType(GroupOrderType.SHIPPING)}
          {getIconBillByKioskType(GroupOrderType.AT_STORE)}
          {getPrintMethodConnectionIcon('BLUETOOTH')}
          {getPrintMethodConnectionIcon('LAN')}
        </MyRow>
      </Example>
      <Example name="Order of products">
        <KioskProductSort defaultType="TIME" onFilterTypeChanged={tell} style={{ marginHorizontal: Spacing.md }} />
      </Example>
    </Provider>
  );
}
