import { afterEach, expect, test, vi } from 'vitest';
import type { ShoppingMallSetting } from '@/core/network/answers/shoppingMall';
import { chatApi, socialApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { groupSchema } from '@/core/storage/tables/groups';
import '@/core/storage/tables/schema';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';
import { updateGroupShoppingMall } from './saveShoppingMall';

afterEach(() => vi.restoreAllMocks());

const shop = { id: 'b1', name: 'Onda' };
const business = { type: 'TOVIK_BUSINESS', value: 'b1', value_data: shop, is_selected: true };
const link = { type: 'LINK', value: 'https://onda.kr', value_data: { link: 1 }, is_selected: true };
const shown = { visible_shopping_mall: 'VISIBLE' };

test.each<[string, ShoppingMallSetting, unknown]>([
  [
    'a business with its link, so that a press opens it at once',
    { group: shown, shopping_malls: [business] },
    { ...business, tovik_session_dynamic_link: 'https://made.example' },
  ],
  ['a link as it is', { group: shown, shopping_malls: [link] }, link],
  ['nothing once it is switched off', { group: { visible_shopping_mall: 'NOT_VISIBLE' }, shopping_malls: [link] }, {}],
  ['what it had, where the server marks none', { group: shown, shopping_malls: [{ type: 'LINK' }] }, { value: 'old' }],
])('the chat keeps %s', async (_, answer, kept) => {
  vi.spyOn(socialApi, 'createTovikDynamicLink').mockResolvedValue({ dynamic_link: 'https://made.example' });
  vi.spyOn(chatApi, 'updateGroupShoppingMall').mockResolvedValue(answer);
  await getChatStore2().createOrUpdateGroups([{ id: 'g', name: 'Hikers', shopping_mall: { value: 'old' } }]);

  await updateGroupShoppingMall({ group_id: 'g', visible_shopping_mall: 'VISIBLE', type: 'LINK' });
  await vi.waitFor(async () => {
    const [group] = await database.query(groupSchema).fetch();
    expect([group?.name, group?.shopping_mall]).toEqual(['Hikers', kept]);
  });
});
