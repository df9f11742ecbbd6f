/** Opens what no finger leads to at once, by code inside the running app. */
import type * as Navigation from '@/core/navigation/navigation';
import type { RouteName } from '@/core/navigation/routeParams';
import { mainTabs, ScreenConstant } from '@/core/navigation/screenConstant';
import type * as ModalRegistry from '@/core/ui/modals/modalRegistry';
import type * as Feedback from '@/core/utils/feedback';
import type { Phone } from './phone';

const navigation = (phone: Phone) => phone.require<typeof Navigation>('src/core/navigation/navigation.ts');

export const modalRegistry = (phone: Phone) =>
  phone.require<typeof ModalRegistry>('src/core/ui/modals/modalRegistry.ts');

export function openRoute(phone: Phone, name: RouteName, params: object) {
  const isOpenAlready = name === ScreenConstant.MAIN || mainTabs.includes(name);
  navigation(phone)[isOpenAlready ? 'navigate' : 'push'](name, phone.adopt(params) as never);
}

export const openModal = (phone: Phone, name: keyof ModalRegistry.ModalProps, props: object) =>
  modalRegistry(phone).openModal(name, phone.adopt(props) as never);

/** All but the main screen. */
export async function closeEverything(phone: Phone) {
  phone.require<typeof Feedback>('src/core/utils/feedback.ts').closeAllModals();
  const { navigationRef, canGoBack } = navigation(phone);
  if (canGoBack()) navigationRef.dispatch({ type: 'POP_TO_TOP' });
  await phone.see('My Vemo');
}

/** The photo picker, the scanner, the contact lists and the map ask for these, and would wait for an answer. */
export function allowEverything(phone: Phone) {
  const media = ['READ_MEDIA_IMAGES', 'READ_MEDIA_VIDEO', 'READ_MEDIA_VISUAL_USER_SELECTED', 'ACCESS_MEDIA_LOCATION'];
  const others = ['CAMERA', 'READ_CONTACTS', 'ACCESS_FINE_LOCATION', 'ACCESS_COARSE_LOCATION'];
  for (const name of [...media, ...others]) phone.android.granted.add(`android.permission.${name}`);
}
