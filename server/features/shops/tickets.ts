import type { OrderLine, PrintJob, Printer } from '@/core/network/answers/orders';
import { forMembers, type Call, type Route, type Routes } from '../../kernel/calls';
import { ANY_OF, asJson, fromJson } from '../../kernel/database';
import { escaped } from '../../kernel/escaped';
import { ids, optionalNumber, type Body } from '../../kernel/reading';
import type { OrderRow } from './orders';
import { recordsOf, requireShop, requireStaff } from './store';

/** Dots across the paper, by its width in millimetres. */
const WIDTHS = { 58: 384, 80: 576 } as const;

const LINE = 34;

/** What the kitchen reads, or with prices the guest. */
function drawing(row: OrderRow, shop: string, width: number, withPrices: boolean): string {
  const price = (amount: number | null | undefined) => (withPrices ? (amount ?? 0).toLocaleString('en') : '');
  const rows = [[shop], [row.id.slice(0, 8).toUpperCase()]];
  for (const line of fromJson<OrderLine[]>(row.lines, [])) {
    rows.push([`${line.quantity} × ${line.name}`, price(line.price)]);
    for (const option of line.selected_options ?? []) rows.push([`    + ${option.quantity} ${option.name}`]);
  }
  rows.push(['', price(row.amount)]);
  const texts = rows.map(([left = '', right = ''], index) => {
    const y = (index + 1) * LINE;
    return `<text x="8" y="${y}">${escaped(left)}</text><text x="${width - 8}" y="${y}" text-anchor="end">${right}</text>`;
  });
  const height = (rows.length + 1) * LINE;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" font-family="Noto Sans KR, sans-serif"
    font-size="24"><rect width="100%" height="100%" fill="#fff"/>${texts.join('')}</svg>`;
}

/** Shops print pictures, so that any script comes out right on any printer. */
async function draw(
  body: Body,
  call: Call,
  column: 'id' | 'group_id',
  withPrices: boolean,
): Promise<PrintJob['images']> {
  const wanted = column === 'id' ? body.order_ids : body.group_order_ids;
  if (!Array.isArray(wanted)) return {};
  const rows = call.db.all<OrderRow>(
    `SELECT * FROM orders WHERE shop_id = ? AND ${column} IN ${ANY_OF} ORDER BY rowid`,
    requireStaff(call, body.business_id).id,
    asJson(ids(wanted)),
  );
  const quality = Math.min(Math.max(Math.trunc(optionalNumber(body.quality) ?? 40), 1), 100);
  const shop = rows[0] ? requireShop(call.db, rows[0].shop_id).name : '';
  // Most servers never print.
  const { default: sharp } = await import('sharp');
  const pictures = (width: number) =>
    Promise.all(
      rows.map(async row => {
        const picture = await sharp(Buffer.from(drawing(row, shop, width, withPrices)))
          .jpeg({ quality })
          .toBuffer();
        return { image: picture.toString('base64') };
      }),
    );
  return { 58: await pictures(WIDTHS[58]), 80: await pictures(WIDTHS[80]) };
}

const ticketRoute = (column: 'id' | 'group_id', withPrices = false): Route => ({
  ...forMembers((body, call): PrintJob => {
    const shop = requireStaff(call, body.business_id);
    const printers = recordsOf(call.db, 'printer', shop.id).map(({ fields }): Printer => fields);
    return { printers, images: (call.prepared ?? {}) as PrintJob['images'] };
  }),
  prepare: (body, call) => draw(body, call, column, withPrices),
});

/** Under the order service. */
export const ticketRoutes: Routes = {
  'print/auto/kitchen-image': ticketRoute('id'),
  'print/auto/group-order-kitchen-image': ticketRoute('group_id'),
  'print/auto/bill-image': ticketRoute('id', true),
};
