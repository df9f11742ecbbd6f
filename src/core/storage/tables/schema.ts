import { DATABASE_VERSION, database } from '../database/database';
import type { Schema } from '../database/migrations';
import { groupMemberSchema } from './groupMembers';
import { groupSchema } from './groups';
import { messageSchema } from './messages';
import { migrations } from './migrations';
import { categorySchema, eventGroupSchema } from './posts';
import { profileSchema, userSchema } from './profiles';
import { eventListByDateResponseSchema, eventsSchema } from './tasks';

export const schema: Schema = {
  version: DATABASE_VERSION,
  tables: [
    eventsSchema,
    eventListByDateResponseSchema,
    groupSchema,
    messageSchema,
    groupMemberSchema,
    profileSchema,
    userSchema,
    eventGroupSchema,
    categorySchema,
  ],
  migrations,
};

database.define(schema);
