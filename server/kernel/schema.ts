/**
 * Times are milliseconds. `changed` is a mark of the server's change clock: no two changes share one,
 * so "everything after this mark" never misses a change. Free-form records are JSON texts.
 */
export const schema = `
CREATE TABLE IF NOT EXISTS people (
  id TEXT PRIMARY KEY,
  phone TEXT UNIQUE,
  email TEXT UNIQUE,
  acc_type TEXT NOT NULL DEFAULT 'normal',
  name TEXT NOT NULL DEFAULT '',
  avatar TEXT NOT NULL DEFAULT '',
  country TEXT NOT NULL DEFAULT 'en',
  target_language TEXT NOT NULL DEFAULT '',
  gender INTEGER NOT NULL DEFAULT 0,
  birthday TEXT,
  status TEXT NOT NULL DEFAULT '',
  address TEXT,
  settings TEXT NOT NULL DEFAULT '{}',
  shopping_mall TEXT NOT NULL DEFAULT '{}',
  planner_settings TEXT NOT NULL DEFAULT '{}',
  salt TEXT NOT NULL,
  password TEXT,
  pin TEXT,
  refer_code TEXT NOT NULL UNIQUE,
  referred_by TEXT,
  need_clear_data INTEGER NOT NULL DEFAULT 0,
  latitude REAL,
  longitude REAL,
  created_at INTEGER NOT NULL,
  updated_at INTEGER NOT NULL,
  delete_at INTEGER
);

CREATE TABLE IF NOT EXISTS sessions (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  kind TEXT NOT NULL,
  device_id TEXT NOT NULL,
  device_name TEXT NOT NULL,
  access TEXT NOT NULL UNIQUE,
  access_until INTEGER NOT NULL,
  refresh TEXT NOT NULL UNIQUE,
  previous_refresh TEXT,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS sessions_by_person ON sessions (person_id);
CREATE INDEX IF NOT EXISTS sessions_by_previous ON sessions (previous_refresh);

CREATE TABLE IF NOT EXISTS replaced_tokens (
  access TEXT PRIMARY KEY,
  session_id TEXT NOT NULL REFERENCES sessions (id) ON DELETE CASCADE,
  replaced_at INTEGER NOT NULL
);

CREATE TABLE IF NOT EXISTS push_devices (
  device_id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  push_token TEXT NOT NULL
);

CREATE TABLE IF NOT EXISTS deletion_reasons (
  person_id TEXT PRIMARY KEY,
  reason_type TEXT NOT NULL,
  reason TEXT NOT NULL
);

-- What person_id has to do with other_id. The other side has a row of its own.
CREATE TABLE IF NOT EXISTS relations (
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  other_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  type TEXT,
  nickname TEXT,
  labels TEXT NOT NULL DEFAULT '[]',
  contact_name TEXT,
  follows INTEGER NOT NULL DEFAULT 0,
  unsuggested INTEGER NOT NULL DEFAULT 0,
  since INTEGER NOT NULL,
  PRIMARY KEY (person_id, other_id)
);
CREATE INDEX IF NOT EXISTS relations_by_other ON relations (other_id);

CREATE TABLE IF NOT EXISTS visits (
  owner_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  visitor_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  at INTEGER NOT NULL,
  PRIMARY KEY (owner_id, visitor_id)
);

CREATE TABLE IF NOT EXISTS visitor_messages (
  id TEXT PRIMARY KEY,
  owner_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  author_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  content TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS visitor_messages_by_owner ON visitor_messages (owner_id, created_at);

CREATE TABLE IF NOT EXISTS anonymous_profiles (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  avatar TEXT NOT NULL
);

CREATE TABLE IF NOT EXISTS groups (
  id TEXT PRIMARY KEY,
  group_type TEXT NOT NULL,
  parent_id TEXT,
  name TEXT NOT NULL DEFAULT '',
  avatar TEXT NOT NULL DEFAULT '',
  cover TEXT NOT NULL DEFAULT '',
  status TEXT NOT NULL DEFAULT 'ACTIVE',
  settings TEXT NOT NULL DEFAULT '{}',
  password TEXT,
  info TEXT NOT NULL DEFAULT '{}',
  data TEXT NOT NULL DEFAULT '{}',
  latitude REAL,
  longitude REAL,
  current_message_id INTEGER NOT NULL DEFAULT 0,
  pinned_message_id INTEGER,
  created_at INTEGER NOT NULL,
  changed INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS groups_by_parent ON groups (parent_id);

CREATE TABLE IF NOT EXISTS members (
  group_id TEXT NOT NULL REFERENCES groups (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  profile_id TEXT REFERENCES anonymous_profiles (id) ON DELETE SET NULL,
  role TEXT NOT NULL DEFAULT 'MEMBER',
  is_active INTEGER NOT NULL DEFAULT 1,
  is_staff INTEGER NOT NULL DEFAULT 0,
  is_isolated INTEGER NOT NULL DEFAULT 0,
  is_lock INTEGER NOT NULL DEFAULT 0,
  is_hidden INTEGER NOT NULL DEFAULT 0,
  pinned INTEGER NOT NULL DEFAULT -1,
  mute_until INTEGER NOT NULL DEFAULT 0,
  translate_setting TEXT,
  latest_seen INTEGER NOT NULL DEFAULT 0,
  latest_received INTEGER NOT NULL DEFAULT 0,
  sees_after INTEGER NOT NULL DEFAULT 0,
  joined_at INTEGER NOT NULL,
  changed INTEGER NOT NULL,
  PRIMARY KEY (group_id, person_id)
);
CREATE INDEX IF NOT EXISTS members_by_person ON members (person_id);

-- A scheduled message has a negative number until it is delivered. What an isolated member writes, only those see
-- who run the chat.
CREATE TABLE IF NOT EXISTS messages (
  id TEXT PRIMARY KEY,
  group_id TEXT NOT NULL REFERENCES groups (id) ON DELETE CASCADE,
  message_id INTEGER NOT NULL,
  author_id TEXT NOT NULL,
  author_profile_id TEXT,
  temporary_id TEXT,
  type TEXT NOT NULL,
  content TEXT NOT NULL,
  mentions TEXT NOT NULL DEFAULT '[]',
  created_at INTEGER NOT NULL,
  delivered_at INTEGER NOT NULL,
  changed_at INTEGER NOT NULL,
  schedule_at INTEGER,
  is_edited INTEGER NOT NULL DEFAULT 0,
  is_recalled INTEGER NOT NULL DEFAULT 0,
  is_hide INTEGER NOT NULL DEFAULT 0,
  is_isolated INTEGER NOT NULL DEFAULT 0,
  changed INTEGER NOT NULL,
  UNIQUE (group_id, message_id),
  UNIQUE (author_id, temporary_id)
);
CREATE INDEX IF NOT EXISTS messages_by_change ON messages (group_id, changed);
CREATE INDEX IF NOT EXISTS messages_waiting ON messages (schedule_at) WHERE message_id < 0;

CREATE TABLE IF NOT EXISTS reactions (
  message TEXT NOT NULL REFERENCES messages (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  reaction TEXT NOT NULL,
  at INTEGER NOT NULL,
  PRIMARY KEY (message, person_id, reaction)
);

CREATE TABLE IF NOT EXISTS bookmarks (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  message TEXT NOT NULL REFERENCES messages (id) ON DELETE CASCADE,
  name TEXT NOT NULL DEFAULT '',
  created_at INTEGER NOT NULL,
  UNIQUE (person_id, message)
);

CREATE TABLE IF NOT EXISTS folders (
  id TEXT PRIMARY KEY,
  name TEXT NOT NULL,
  avatar TEXT NOT NULL DEFAULT '',
  status TEXT NOT NULL DEFAULT 'ACTIVE',
  fee_type TEXT NOT NULL DEFAULT 'FREE',
  settings TEXT NOT NULL DEFAULT '{}',
  suggestions TEXT NOT NULL DEFAULT '[]',
  expired_at INTEGER NOT NULL,
  created_at INTEGER NOT NULL
);

CREATE TABLE IF NOT EXISTS folder_members (
  folder_id TEXT NOT NULL REFERENCES folders (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  role TEXT NOT NULL DEFAULT 'MEMBER',
  PRIMARY KEY (folder_id, person_id)
);

-- Places of a person's folder tabs, the fixed tabs among them.
CREATE TABLE IF NOT EXISTS folder_pins (
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  folder_id TEXT NOT NULL,
  place INTEGER NOT NULL,
  PRIMARY KEY (person_id, folder_id)
);

CREATE TABLE IF NOT EXISTS albums (
  id TEXT PRIMARY KEY,
  group_id TEXT NOT NULL REFERENCES groups (id) ON DELETE CASCADE,
  owner_id TEXT NOT NULL,
  name TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS albums_by_group ON albums (group_id);

CREATE TABLE IF NOT EXISTS album_images (
  id TEXT PRIMARY KEY,
  album_id TEXT NOT NULL REFERENCES albums (id) ON DELETE CASCADE,
  owner_id TEXT NOT NULL,
  url TEXT NOT NULL,
  file TEXT NOT NULL,
  created_at INTEGER NOT NULL,
  UNIQUE (album_id, url)
);

CREATE TABLE IF NOT EXISTS files (
  name TEXT PRIMARY KEY,
  id TEXT NOT NULL UNIQUE,
  person_id TEXT,
  origin_name TEXT NOT NULL,
  file_type TEXT NOT NULL,
  size INTEGER NOT NULL,
  ratio REAL,
  digest TEXT NOT NULL,
  created_at INTEGER NOT NULL
);

CREATE TABLE IF NOT EXISTS notifications (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  title TEXT NOT NULL,
  body TEXT NOT NULL,
  data TEXT NOT NULL,
  is_seen INTEGER NOT NULL DEFAULT 0,
  is_read INTEGER NOT NULL DEFAULT 0,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS notifications_by_person ON notifications (person_id, created_at);

CREATE TABLE IF NOT EXISTS planner_items (
  id TEXT PRIMARY KEY,
  creator_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  temporary_id TEXT,
  event_type TEXT NOT NULL,
  from_date INTEGER NOT NULL,
  to_date INTEGER NOT NULL,
  status_id TEXT NOT NULL,
  item TEXT NOT NULL,
  is_deleted INTEGER NOT NULL DEFAULT 0,
  created_at INTEGER NOT NULL,
  changed INTEGER NOT NULL,
  UNIQUE (creator_id, temporary_id)
);

CREATE TABLE IF NOT EXISTS planner_watchers (
  item_id TEXT NOT NULL REFERENCES planner_items (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  status TEXT NOT NULL DEFAULT 'PENDING',
  PRIMARY KEY (item_id, person_id)
);
CREATE INDEX IF NOT EXISTS planner_watchers_by_person ON planner_watchers (person_id);

CREATE TABLE IF NOT EXISTS planner_statuses (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  type TEXT NOT NULL DEFAULT '',
  color TEXT NOT NULL,
  character TEXT NOT NULL DEFAULT '',
  position INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS planner_statuses_by_person ON planner_statuses (person_id);

CREATE TABLE IF NOT EXISTS map_posts (
  id TEXT PRIMARY KEY,
  creator_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  content TEXT NOT NULL,
  privacy TEXT NOT NULL DEFAULT '[]',
  extra TEXT NOT NULL DEFAULT '{}',
  created_at INTEGER NOT NULL
);

CREATE TABLE IF NOT EXISTS map_images (
  id TEXT PRIMARY KEY,
  post_id TEXT NOT NULL REFERENCES map_posts (id) ON DELETE CASCADE,
  url TEXT NOT NULL,
  file TEXT NOT NULL,
  latitude REAL,
  longitude REAL,
  place INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS map_images_by_post ON map_images (post_id);

-- target_id is a post or an image.
CREATE TABLE IF NOT EXISTS map_likes (
  target_id TEXT NOT NULL,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  PRIMARY KEY (target_id, person_id)
);

CREATE TABLE IF NOT EXISTS map_comments (
  id TEXT PRIMARY KEY,
  post_id TEXT NOT NULL REFERENCES map_posts (id) ON DELETE CASCADE,
  quote_id TEXT REFERENCES map_comments (id) ON DELETE CASCADE,
  creator_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  content TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
`;
