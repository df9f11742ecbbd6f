import type { ShoppingMallAdvert } from '@/core/network/answers/shoppingMall';
import { chatApi, socialApi } from '@/core/network/services/registry';
import type { ShoppingMallChange } from '@/core/network/services/shoppingMallRequests';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import { AdvertiseShoppingMallType } from '../constants/advertiseShoppingMall';
import { getSelectedAdvert, getStoredChoice, isVisible } from '../functions/advertChoice';
import { generateShoppingMallLink } from './shoppingMall';

/** The advert as this device keeps it. With its link, the first press opens the shop without a request. */
async function withLink(advert: ShoppingMallAdvert | undefined): Promise<ShoppingMallAdvert | undefined> {
  if (!advert || advert.type === AdvertiseShoppingMallType.LINK) return advert;
  const link = await generateShoppingMallLink(advert.value);
  return link ? { ...advert, tovik_session_dynamic_link: link } : advert;
}

async function saveGroup(request: ShoppingMallChange & { group_id: string }) {
  const setting = await chatApi.updateGroupShoppingMall(request);
  return isVisible(getStoredChoice(setting, setting.group)) ? withLink(getSelectedAdvert(setting)) : null;
}

/** The server charges what it costs. */
export const updateAdvertiseShoppingMall = (request: ShoppingMallChange) =>
  underOverlay(() => socialApi.updateShoppingMallSetting(request));

/** Also changes the header of the chat. */
export const updateGroupShoppingMall = (request: ShoppingMallChange & { group_id: string }) =>
  underOverlay(
    () => saveGroup(request),
    shopping_mall => void getChatStore2().createOrUpdateGroups([{ id: request.group_id, shopping_mall }]),
  );
