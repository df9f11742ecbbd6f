/*
 * Shows the pickers, dialogs and views that deal with bookings, orders and tablet PINs, filled
 * with sample data. A store made for this section gets the demo shop while the module loads, and
 * the section provides that store to its children and registers it on mount. Dialogs are opened
 * through the modal registry from two tables of openers, while the filter, the booking and the PIN
 * input are rendered in place. What a dialog or an input reports is passed to tell.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { ProductsAnswer } from '@/core/network/answers/products';
import { clientApis } from '@/core/network/services/laterRegistry';
import { registerStore } from '@/core/store/store';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import { DatePickerType } from '@/core/utils/datePickerType';
import type { PickerCustomData } from '@/features/pickers/constants/calendarPickerParams';
import { fetchBusinessDetailSuccess } from '@/features/shops/business/data/businessSlice';
import { BaseTabItem } from '@/features/shops/ordering/components/kiosk/BaseTabItem';
import { useBaseDateTab } from '@/features/shops/ordering/components/kiosk/useBaseDateTab';
import { TabletPinInput } from '@/features/shops/ordering/components/tabletPin/TabletPinInput';
import { BookingState } from '@/features/shops/ordering/constants/bookings';
import {
  getClientBookingInfo,
  getReservationColor,
  getReservationTitle,
} from '@/features/shops/ordering/functions/bookingTexts';
import { createAppStore } from '../store';
import { Example, Openers, tell } from './Example';

const { store } = createAppStore();
const businessId = 'shop-onda';
const opening = { start_time: '2026-03-14T01:00:00Z', end_time: '2026-03-14T12:00:00Z' };
// Dispatched while the module loads, before any render, so the first render of a component that
// reads this shop already finds its working time.
store.dispatch(fetchBusinessDetailSuccess({ id: businessId, current_working_time: opening }));

/** For the first table of the demo shop. */
async function chooseTime(mode: DatePickerType, selected: string, customData?: PickerCustomData) {
  // The picker opens after the products have arrived, so a failed request opens nothing. With an
  // empty list the productId is undefined, and the picker still opens.
  const { products } = (await clientApis.fetchProductsInBusiness({ business_id: businessId })) as ProductsAnswer;
  openModal(ModalName.MY_CALENDAR_PICKER, {
    mode,
    businessId,
    productId: products[0]?.id,
    selected,
    customData,
    // The end time is optional, so null is shown where the picker reports none.
    onTimePickerChange: (value, _, chosen) => tell(value, chosen?.endTime ?? null),
  });
}

const double = { id: 'double', name: 'Double room', products: ['301', '302'].map(name => ({ id: name, name })) };
/**
 * Unlike the double room, this type has no products field at all, which is the case that the
 * opener for a type without rooms shows.
 */
const suite = { id: 'suite', name: 'Suite with a terrace over the old harbour' };

/**
 * The dates matter here: 2030-03-12 is a Tuesday, while the booking to move lies on 2030-03-11, a
 * Monday, and so on a day when the shop is closed. A change to either date has to keep its
 * weekday, or the examples show something else.
 */
const visits = {
  'The time of a table': () => chooseTime(DatePickerType.calendarBooking, '2030-03-12'),
  'The hour of a room': () => chooseTime(DatePickerType.rentByHour, '2030-03-12'),
  // The shop is closed on Mondays.
  'A booking to move': () =>
    chooseTime(DatePickerType.calendarBooking, '2030-03-11', { startTime: '2030-03-11 13:00' }),
  'How many guests': () => openModal(ModalName.PERSON_AMOUNT_MODAL, { businessId, onPersonAmountChanged: tell }),
  'Rooms of a type': () => openModal(ModalName.HOTEL_ROOM_LIST_MODAL, { category: double }),
  'A type without rooms': () => openModal(ModalName.HOTEL_ROOM_LIST_MODAL, { category: suite }),
  'Types of rooms': () =>
    openModal(ModalName.HOTEL_ROOM_TYPE_LIST_MODAL, {
      categories: [double, suite],
      // The callback may come without a category, hence the optional id.
      onUpdateCategory: category => tell(category?.id),
    }),
};

/**
 * One dialog serves both sides, and the flag tells it who cancels: true for the customer, false
 * for the shop.
 */
const cancelOrder = (isClientCancel: boolean) =>
  openModal(ModalName.CANCEL_BILL_REASON_MODAL, {
    orderId: 'order',
    isClientCancel,
    onCancelBillSuccess: answer => tell(answer ? 'cancelled' : 'not cancelled'),
  });

/**
 * In the list of currencies the AUD row carries total_money where the other two carry
 * total_revenue, so the dialog is shown both kinds of row. The default currency, KRW, is itself
 * one of the rows.
 */
const bills = {
  'Cancel an order': () => cancelOrder(true),
  'Cancel it as the shop': () => cancelOrder(false),
  'Other currencies': () =>
    openModal(ModalName.REVENUE_OTHER_CURRENCY_MODAL, {
      defaultCurrency: 'KRW',
      data: [
        { currency: 'KRW', total_revenue: 1_250_000 },
        { currency: 'VND', total_revenue: 3_400_000 },
        { currency: 'AUD', total_money: 86.5 },
      ],
    }),
  'A deposit': () => openModal(ModalName.DEPOSIT_WARNING_MODAL, {}),
  'The PIN of the tablets': () => openModal(ModalName.INPUT_PASSWORD_MODAL, { businessId }),
};

/**
 * A component of its own, so that its hook runs beneath the Provider. Called directly in
 * BookingSection, the hook would run above it and could not get this store from the context.
 */
function KioskFilter() {
  const { renderDateFilter } = useBaseDateTab({
    businessId,
    isRenderHeader: true,
    // Gives the NEXT tab a badge of 3 and the others 0, so tabs with and without a count can be
    // seen side by side.
    renderTab: ({ type, name }, isSelected) => (
      <BaseTabItem title={name} isSelected={isSelected} badge={type === 'NEXT' ? 3 : 0} />
    ),
  });
  return renderDateFilter();
}

const booking = {
  booking_at: '2026-03-14 18:30',
  table_data: { name: 'Table by the window' },
  number_of_adults: 2,
  number_of_child: 1,
  voucher: { discount_code: 'ONDA10' },
  use_points: 1200,
  note: 'We bring a dog.',
};

/**
 * Draws a label for each booking state in its own colours, then the sample booking as rows of
 * title and value. The titles of the rows are translation keys and also the React keys, so two
 * rows with the same title would clash.
 */
function Booking() {
  const { t } = useTranslation();
  return (
    <View style={{ gap: Spacing.xxs, paddingHorizontal: Spacing.md }}>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.xs, paddingBottom: Spacing.xs }}>
        {Object.values(BookingState).map(state => {
          const { textColor, tinColor } = getReservationColor(state);
          return (
            <MyTextSm
              key={state}
              style={{ paddingHorizontal: Spacing.xs, color: textColor, backgroundColor: tinColor }}
            >
              {getReservationTitle(state)}
            </MyTextSm>
          );
        })}
      </View>
      {getClientBookingInfo(booking).map(({ title, value }) => (
        <View key={title} style={{ flexDirection: 'row', justifyContent: 'space-between' }}>
          <MyTextSmGray>{t(title)}</MyTextSmGray>
          <MyTextSm>{value}</MyTextSm>
        </View>
      ))}
    </View>
  );
}

/** Booking a table or a room, and what shops do with orders. */
export function BookingSection() {
  // Runs once per mount. The arrow passes on what registerStore returns, and React takes a
  // returned function as the teardown for unmounting.
  useEffect(() => registerStore(store), []);
  return (
    <Provider store={store}>
      <Openers name="A visit" of={visits} />
      <Openers name="Bills and tablets" of={bills} />
      <Example name="Orders by the shop’s hours">
        <KioskFilter />
      </Example>
      <Example name="A booking">
        <Booking />
      </Example>
      <Example name="The PIN in a screen">
        <View style={{ height: normalize(680) }}>
          <TabletPinInput label="The tablet’s PIN" onChanged={tell} onGoback={() => tell('back')} />
        </View>
      </Example>
    </Provider>
  );
}
