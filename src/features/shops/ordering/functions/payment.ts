import i18n from '@/core/i18n/i18n';
import type { OrderRequest } from '@/core/network/services/order';
import { GroupOrderStatus } from '../constants/groupOrders';
import { KioskChatTopTab } from '../constants/orderChat';
import { PaymentMethodType } from '../constants/orderRequests';
import { orderDataOf } from './orderRequest';

/** What the server offers. Some methods are groups of others. */
export interface PaymentMethod {
  type?: PaymentMethodType | null;
  parentType?: PaymentMethodType | null;
  children?: PaymentMethod[] | null;
}

/** The result of a payment at a card terminal. */
export const VanResponseCode = { SUCCESS: '0000' } as const;

/** Why a terminal's app didn't start. */
export const VanErrorType = {
  APP_NOT_INSTALL: 'APP_NOT_INSTALL',
  APP_NOT_FOUND_IN_MARKET: 'APP_NOT_FOUND_IN_MARKET',
  OTHER: 'OTHER',
} as const;

const isOneOf =
  (...types: PaymentMethodType[]) =>
  (type: unknown): boolean =>
    types.includes(type as PaymentMethodType);

const { VAN_CARD, VAN_CASH, VAN_JTDAEMON_CARD, VAN_JTDAEMON_CASH, DIRECT, TOVIK_PAY } = PaymentMethodType;

export const isPaymentByTovikPay = isOneOf(TOVIK_PAY);
export const isPaymentByCard = isOneOf(VAN_CARD, VAN_JTDAEMON_CARD);
export const isPaymentByCash = isOneOf(VAN_CASH, VAN_JTDAEMON_CASH);
/** At a card terminal. */
export const isPaymentViaVan = isOneOf(DIRECT, VAN_CARD, VAN_CASH, VAN_JTDAEMON_CARD, VAN_JTDAEMON_CASH);
export const isPaymentByNicePay = isOneOf(VAN_CASH, VAN_CARD);
export const isPaymentByNicePayCash = isOneOf(VAN_CASH);

export const isVanPaymentSuccess = (code: unknown) => code === VanResponseCode.SUCCESS;
export const isInWaitingPayment = (status: unknown) => status === GroupOrderStatus.WAITING_PAYMENT;

/** An order opens the chat, where it shows; a mere visit opens the menu. */
export function getTabSelected(request: OrderRequest, tab = KioskChatTopTab.MENU): KioskChatTopTab {
  const { order_data, order_id } = orderDataOf(request);
  return order_data?.length || order_id ? KioskChatTopTab.CHAT : tab;
}

export const getCurrentPayment = (type?: PaymentMethodType | null, vanType?: PaymentMethodType | null) =>
  type === DIRECT && vanType ? vanType : (type ?? vanType);

/** A method that belongs to a group is named with it. */
export const getRequestPayment = ({ type, parentType }: PaymentMethod) =>
  parentType ? { parent_payment_method: parentType, payment_method: type } : { parent_payment_method: type };

export function getVanContentMessage(isNicePay: boolean, kind: string, message?: string): string | undefined {
  if (kind === VanErrorType.APP_NOT_FOUND_IN_MARKET) return i18n.t('error_van_app_not_found_in_store');
  if (kind === VanErrorType.OTHER) return message || i18n.t('error_van_payment_other');
  if (kind !== VanErrorType.APP_NOT_INSTALL) return undefined;
  return i18n.t(isNicePay ? 'error_van_app_not_install' : 'error_van_jtdaemaon_app_not_install');
}

/** A page that has nothing of its own yet. */
export const isBlank = (address: string, mainAddress: string) =>
  [address, mainAddress].every(text => text.startsWith('about:blank'));

/** Looks through the groups too. Of a group, it is the first method. */
export function findPaymentMethod(
  type: unknown,
  methods: readonly PaymentMethod[] | null | undefined,
  parentType?: PaymentMethodType | null,
): PaymentMethod | undefined {
  for (const method of methods ?? []) {
    const [first] = method.children ?? [];
    if (method.type === type)
      return first ? { ...first, parentType: method.type } : { ...method, parentType: parentType ?? method.parentType };
    const found = findPaymentMethod(type, method.children, method.type);
    if (found) return found;
  }
  return undefined;
}

/** The method that is chosen at first. */
export function findDefaultPaymentMethodSelected(
  preferred: PaymentMethodType | null | undefined,
  methods: readonly PaymentMethod[] | null | undefined,
): PaymentMethod | undefined {
  const types = [preferred, PaymentMethodType.AT_COUNTER, PaymentMethodType.MOBILE, DIRECT, methods?.[0]?.type];
  for (const type of types) {
    const found = type && findPaymentMethod(type, methods);
    if (found) return found;
  }
  return undefined;
}
