import type { MenuItemModel } from '@/core/network/answers/menus';
import type { OrderLine } from '@/core/network/answers/orders';
import { sumPrices } from '@/core/utils/money';
import type { Database } from '../../kernel/database';
import { number, records, text, type Body } from '../../kernel/reading';
import { badRequest } from '../../kernel/refusal';
import { menuItemRecord } from './menus';
import { requireRecord } from './store';

const MOST = 10_000;

function readQuantity(value: unknown): number {
  const quantity = number(value);
  if (!Number.isInteger(quantity) || quantity < 1 || quantity > MOST) throw badRequest();
  return quantity;
}

/** The chosen options, if the item has them and as many as each question asks for were chosen. */
function readOptions({ options = [] }: MenuItemModel, value: unknown, quantity: number) {
  const chosen = records(value).map(entry => {
    const option_id = text(entry.option_id);
    const question = options?.find(({ items }) => items?.some(({ id }) => id === option_id));
    const item = question?.items?.find(({ id }) => id === option_id);
    if (!question || !item) throw badRequest('order_changed');
    return { question, option_id, name: item.name, quantity: readQuantity(entry.quantity), price: item.price ?? 0 };
  });
  for (const question of options ?? []) {
    const asked = (question.total_options || 1) * quantity;
    const count = chosen.filter(entry => entry.question === question).reduce((sum, entry) => sum + entry.quantity, 0);
    if (count > asked || (question.is_required && count < asked)) throw badRequest('order_changed');
  }
  return chosen.map(({ question: _question, ...option }) => option);
}

/** What is ordered, at the shop's own prices. Refuses what that shop doesn't sell, or not just now. */
export function readLines(db: Database, shopId: string, value: unknown): OrderLine[] {
  return records(value).map((line: Body) => {
    const record = requireRecord(db, 'menu_item', line.menu_item_id);
    if (record.shop_id !== shopId) throw badRequest('order_changed');
    const item = menuItemRecord(db, record);
    const quantity = readQuantity(line.quantity);
    const isOnSale = item.is_active !== false && item.status === 'AVAILABLE';
    if (!isOnSale || quantity > Math.trunc(item.remaining_quantity ?? 0)) throw badRequest('order_changed');
    const selected_options = readOptions(item, line.selected_options, quantity);
    const options = selected_options.reduce((sum, option) => sum + option.quantity * option.price, 0);
    const { name, avatar } = item;
    return {
      menu_item_id: record.id,
      name,
      avatar: avatar ?? '',
      quantity,
      price: (item.price ?? 0) * quantity + options,
      selected_options,
    };
  });
}

export const sumOf = (lines: OrderLine[]): number => sumPrices(lines.map(({ price }) => price));
export const countOf = (lines: OrderLine[]): number => lines.reduce((sum, { quantity }) => sum + (quantity ?? 0), 0);
