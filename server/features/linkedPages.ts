import { DynamicLinkType, isPlaceInApp } from '@/core/utils/appLinks/dynamicLinkType';
import { extractPathData } from '@/core/utils/appLinks/pathData';
import type { Backend } from '../kernel/calls';
import { fromJson, type Database } from '../kernel/database';
import { escaped } from '../kernel/escaped';
import type { SitePage } from '../kernel/site';
import { SUPPORT_FOLDER } from '../kernel/supportFolder';
import { knownLanguage, say } from '../kernel/texts';
import { findPage, localeOf, pageOf } from './pages';
import { findRecord, findShop, recordsOf, type ShopRecord, type ShopRow } from './shops/store';

// --- A shop's page ---

const isOffered = ({ fields }: ShopRecord) => fields.is_active !== false;

/** The days from Monday, each with its hours. The first of January 2024 was a Monday. */
function hoursOf(db: Database, shopId: string, locale: string): string {
  const spans = recordsOf(db, 'working_time', shopId).filter(isOffered);
  if (spans.length === 0) return '';
  const nameOf = new Intl.DateTimeFormat(locale, { weekday: 'long', timeZone: 'UTC' });
  const rows = Array.from({ length: 7 }, (_, day) => {
    const open = spans.filter(({ fields }) => !Array.isArray(fields.days_of_week) || fields.days_of_week.includes(day));
    const times = open.map(({ fields }) => `${String(fields.start_time)}–${String(fields.end_time)}`).sort();
    const name = nameOf.format(Date.UTC(2024, 0, 1 + day));
    return `<tr><th>${escaped(name)}</th><td><bdi dir="ltr">${escaped(times.join(', ') || '–')}</bdi></td></tr>`;
  });
  return `<table>${rows.join('')}</table>`;
}

function priceOf(amount: number, currency: unknown, locale: string): string {
  try {
    return new Intl.NumberFormat(locale, { style: 'currency', currency: String(currency) }).format(amount);
  } catch {
    // Owners enter the currency, so it may be none.
    return amount.toLocaleString(locale);
  }
}

/** The media host makes the small picture. One that lies elsewhere isn't shown: this page loads nothing from outside. */
const pictureOf = (name: unknown): string =>
  typeof name === 'string' && /^[\w-][\w.-]*$/.test(name)
    ? `<img src="/photo/thumbnail_${name.replace(/\.[^.]*$/, '')}.png" alt="">`
    : '';

/** What has a price. Tables and rooms, which are booked, have none. */
function productsOf(db: Database, shop: ShopRow, locale: string): string {
  const { currency } = fromJson<{ currency?: string }>(shop.fields, {});
  const rows = [...recordsOf(db, 'menu_item', shop.id), ...recordsOf(db, 'product', shop.id)]
    .filter(record => isOffered(record) && typeof record.fields.price === 'number')
    .map(({ fields }) => {
      const price = priceOf(fields.price as number, fields.currency ?? currency, locale);
      return `<li>${pictureOf(fields.avatar)}<span>${escaped(String(fields.name ?? ''))}</span><b>${escaped(price)}</b></li>`;
    });
  return rows.length > 0 ? `<ul>${rows.join('')}</ul>` : '';
}

const shopStyle = `img{width:3.5rem;height:3.5rem;object-fit:cover;border-radius:.5rem}body>img{width:6rem;height:6rem}
table,ul{width:100%;margin:1.5rem 0;padding:0;border-spacing:0}th{font-weight:400;text-align:start}td{text-align:end}
li{display:flex;align-items:center;gap:.75rem;padding:.5rem 0;border-top:1px solid #8884}
span{flex:1;min-width:0;overflow-wrap:anywhere}`;

function shopPage({ db }: Backend, id: string, language: string, voucher = ''): SitePage {
  const shop = findShop(db, id);
  if (shop?.state !== 'validated' || shop.is_active !== 1) return notFoundPage(language);
  const locale = localeOf(language);
  const { full_address = '' } = fromJson<{ full_address?: string }>(shop.address, {});
  const body = `${pictureOf(shop.avatar)}<p><bdi>${escaped(String(full_address))}</bdi></p>`;
  const offer = voucher + hoursOf(db, shop.id, locale) + productsOf(db, shop, locale);
  return { status: 200, html: pageOf(locale, escaped(shop.name), body + offer, shopStyle) };
}

/** The page of its shop, which begins with it. */
function voucherPage(backend: Backend, id: string, language: string): SitePage {
  const voucher = findRecord(backend.db, 'voucher', id);
  if (!voucher) return notFoundPage(language);
  const [name, code] = [voucher.fields.name, voucher.fields.discount_code].map(text => escaped(String(text ?? '')));
  return shopPage(backend, voucher.shop_id, language, `<ul><li><span>${name}</span><b>${code}</b></li></ul>`);
}

const notFoundPage = (language: string): SitePage => ({
  status: 404,
  html: pageOf(localeOf(language), 'VemoChat', `<p>${escaped(say('not_found', language))}</p>`),
});

// --- A customer's chat, for somebody without an account ---

function chatPage({ db }: Backend, folderId: string, language: string): SitePage {
  const help = folderId === SUPPORT_FOLDER && findPage('social/support-center', language);
  if (help) return { status: 200, html: help };
  const words = `<p>${escaped(say('account_needed', language))}</p>`;
  const folder = db.one<{ name: string }>('SELECT name FROM folders WHERE id = ?', folderId);
  return { status: 200, html: pageOf(localeOf(language), escaped(folder?.name ?? 'VemoChat'), words) };
}

/**
 * App links that the app itself can't show: those of the shops, which are no part of it, and a customer's chat for a
 * guest. Only when nobody is signed in does the app hand that one to the browser, and it adds the language.
 */
export function findLinkedPage(backend: Backend, address: string): SitePage | undefined {
  const link = new URL(`http://site${address}`);
  const asked = link.searchParams.get('lang');
  const language = knownLanguage(asked ?? 'en');
  const { type, data } = extractPathData(link.origin + link.pathname);
  const id = decodeURIComponent(data.data);
  if (!id || !type) return undefined;
  if (type === DynamicLinkType.BUSINESS) return shopPage(backend, id, language);
  if (type === DynamicLinkType.VOUCHER) return voucherPage(backend, id, language);
  if (type === DynamicLinkType.CHANNEL && asked !== null) return chatPage(backend, id, language);
  return isPlaceInApp(type) ? undefined : notFoundPage(language);
}
