import { inArray } from 'drizzle-orm';
import { database } from '@/core/storage/database/database';
import { userSchema, type UserModel } from '@/core/storage/tables/profiles';

/** Those of these people that are stored. */
export const getUserByIds = async (ids?: readonly string[]): Promise<UserModel[]> =>
  ids?.length ? database.query(userSchema, inArray(userSchema.id, [...ids])).fetch() : [];
