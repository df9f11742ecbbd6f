/*
 * Keeps the categories into which the posts of a chat are sorted, and answers the calls that list,
 * create, change and delete them. The general category is made by categoriesOf when it is first
 * needed and stays the first row, with the others after it. The calls that change something ask
 * for the owner of the chat before they write. Titles are translated only on the way out, so the
 * stored row keeps one text for all readers.
 */
import { randomUUID } from 'node:crypto';
import type { CategoryListAnswer, CategoryRecord } from '@/core/network/answers/posts';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import type { Complete } from '../kernel/complete';
import type { Database } from '../kernel/database';
import { optionalText, text } from '../kernel/reading';
import { forbidden, notFound } from '../kernel/refusal';
import { sentences } from '../kernel/sentences';
import { say } from '../kernel/texts';
import { deleteEntry, entriesOf, isUnbegunChat } from './board';
import { requireChat } from './chats';

/**
 * A row as it is stored: created_at is in milliseconds here and becomes a text only in
 * categoryRecord.
 */
export interface CategoryRow {
  id: string;
  group_id: string;
  title: string;
  icon_url: string | null;
  type: 'GENERAL' | 'CUSTOM';
  created_at: number;
}

const LONGEST_TITLE = 254;

/**
 * Only builds the row and stores nothing. The id follows from that of the chat, as 7_general does
 * for chat 7, so it is the same each time.
 */
const generalCategory = (group_id: string): CategoryRow => ({
  id: `${group_id}_general`,
  group_id,
  title: sentences.category_general,
  icon_url: null,
  type: 'GENERAL',
  created_at: Date.now(),
});

/** The general one comes first. A chat gets it when its categories are first needed. */
export function categoriesOf(db: Database, groupId: string): [CategoryRow, ...CategoryRow[]] {
  // Sorting by rowid gives the order in which the rows were put, and the general one is put before
  // any other.
  const [first, ...rest] = db.all<CategoryRow>(
    'SELECT * FROM post_categories WHERE group_id = ? ORDER BY rowid',
    groupId,
  );
  if (first) return [first, ...rest];
  const general = generalCategory(groupId);
  db.put('post_categories', { ...general });
  return [general];
}

export function addCategory(db: Database, groupId: string, title: string, icon_url: string | null = null): CategoryRow {
  // Called for its effect: it stores the general category if the chat has none yet. Otherwise the
  // custom one would become the first row and be taken for it.
  categoriesOf(db, groupId);
  // Only group_id and created_at remain from the general category; the fields after the spread
  // replace the rest.
  const row: CategoryRow = { ...generalCategory(groupId), id: randomUUID(), type: 'CUSTOM', title, icon_url };
  db.put('post_categories', { ...row });
  return row;
}

/** Everybody reads the general category's name in their own language, unless the owner has given it another. */
export const categoryTitle = ({ type, title }: CategoryRow, { language }: Call) =>
  type === 'GENERAL' && title === sentences.category_general ? say('category_general', language) : title;

const categoryRecord = (row: CategoryRow, call: Call): Complete<CategoryRecord> => ({
  ...row,
  title: categoryTitle(row, call),
  created_at: serverTime(row.created_at),
});

function checkOwner(call: Call, groupId: string): void {
  if (requireChat(call, groupId).member.role !== 'OWNER') throw forbidden('chat_owner_only');
}

function requireOwnCategory(call: Call, id: unknown): CategoryRow {
  const row = call.db.one<CategoryRow>('SELECT * FROM post_categories WHERE id = ?', text(id));
  if (!row) throw notFound();
  // The chat whose owner is asked for is that of the stored row, not one that the request names.
  checkOwner(call, row.group_id);
  return row;
}

export const categoryRoutes: Routes = {
  'event/category/list': forMembers((body, call): CategoryListAnswer => {
    const groupId = text(body.group_id);
    // For a chat that hasn't begun, the category is built for this answer alone and isn't stored.
    if (isUnbegunChat(call, groupId)) return { categories: [categoryRecord(generalCategory(groupId), call)] };
    const categories = categoriesOf(call.db, requireChat(call, groupId).group.id);
    return { categories: categories.map(row => categoryRecord(row, call)) };
  }),
  'event/category/create': forMembers((body, call) => {
    const groupId = text(body.group_id);
    checkOwner(call, groupId);
    const title = text(body.title, LONGEST_TITLE);
    return categoryRecord(addCategory(call.db, groupId, title, optionalText(body.icon_url)), call);
  }),
  'event/category/update': forMembers((body, call) => {
    const row = requireOwnCategory(call, body.id);
    // If the translation were stored, categoryTitle would take it for a given name and show it to
    // everybody, whatever their language.
    const title = text(body.title, LONGEST_TITLE);
    // A translated name that comes back unchanged isn't a name that the owner has given.
    const change = {
      title: title === categoryTitle(row, call) ? row.title : title,
      icon_url: optionalText(body.icon_url) ?? row.icon_url,
    };
    call.db.update('post_categories', change, 'id = ?', row.id);
    return categoryRecord({ ...row, ...change }, call);
  }),
  'event/category/delete': forMembers((body, call) => {
    const row = requireOwnCategory(call, body.id);
    // The general category must stay, since categoriesOf counts on it as the first row and posts
    // without a valid category fall back to it.
    if (row.type === 'GENERAL') throw forbidden();
    // The category_id of a post has no foreign key, so the database wouldn't remove these posts
    // along with the category. Each goes through deleteEntry, as it does when it is deleted by
    // itself.
    for (const post of entriesOf(call.db, row.group_id, 'POST')) {
      if (post.category_id === row.id) deleteEntry(call, post);
    }
    call.db.run('DELETE FROM post_categories WHERE id = ?', row.id);
    return { is_deleted: true };
  }),
};
