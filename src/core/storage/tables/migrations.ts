import type { Migration } from '../database/migrations';

/** What each version added. A database that is made new has all of it from the start. */
export const migrations: readonly Migration[] = [
  {
    toVersion: 2,
    steps: [
      'alter table events add column category_id text',
      'alter table events add column search_origin_event text',
      `create table category (
        id text primary key not null, title text, icon_url text, group_id text, type text,
        updated_at numeric, created_at numeric
      )`,
    ],
  },
  { toVersion: 3, steps: ['alter table users add column profile_id text'] },
  {
    toVersion: 4,
    steps: [
      'alter table users add column original_id text',
      'alter table groups add column avatar_members text',
      'alter table messages add column has_link numeric',
      'update users set original_id = id',
    ],
  },
  { toVersion: 5, steps: ['alter table messages add column is_hide numeric'] },
];
