/*
 * Supplies the icons for a kiosk's chat menu, its bills and its printer connections, all at one
 * size. The menu is built by a function, so its name is translated at each call and not once when
 * the module loads.
 */
import Bluetooth from 'lucide-react-native/icons/bluetooth';
import Network from 'lucide-react-native/icons/network';
import ScanQrCode from 'lucide-react-native/icons/scan-qr-code';
import ShoppingBag from 'lucide-react-native/icons/shopping-bag';
import Store from 'lucide-react-native/icons/store';
import Truck from 'lucide-react-native/icons/truck';
import i18n from '@/core/i18n/i18n';
import { normalize } from '@/core/ui/sizes';
import { GroupOrderType } from '../../constants/groupOrders';
import { KioskMenuType } from '../../constants/orderChat';
import { PrintConnectionMethod } from '../../constants/printers';

const SIZE = normalize(24);

/** The menu of an order's chat. */
export const kioskMenuData = () => [
  { id: KioskMenuType.SCAN_QRCODE, icon: <ScanQrCode size={SIZE} />, name: i18n.t('menu_chat_kiosk_scan_qrcode') },
];

/**
 * The keys are typed unknown so that a plain string, null or undefined can be looked up without a
 * cast.
 */
const billIcons = new Map<unknown, typeof Store>([
  [GroupOrderType.TAKE_AWAY, ShoppingBag],
  [GroupOrderType.SHIPPING, Truck],
  [GroupOrderType.AT_STORE, Store],
]);

/**
 * Gives undefined for a missing type or one without an entry, and React renders nothing for that.
 */
export function getIconBillByKioskType(type?: string | null) {
  const Icon = billIcons.get(type);
  return Icon && <Icon size={SIZE} />;
}

/**
 * Network is the fallback: null, undefined and any method other than Bluetooth get it.
 */
export const getPrintMethodConnectionIcon = (method?: string | null) =>
  method === PrintConnectionMethod.BLUETOOTH ? <Bluetooth size={SIZE} /> : <Network size={SIZE} />;
