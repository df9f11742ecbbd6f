import { openLibsqlDriver } from '@/core/platform/database/libsqlDriver';
import { defineTable, number } from '../columns';
import { createDatabase } from '../createDatabase';
import { upsert } from '../operations';

/** The table of a database that a test writes in a process of its own, to kill it at work. */
export const marks = defineTable('marks', { round: number().notNull() });

export const openMarks = (name: string) =>
  createDatabase({ name, openDriver: openLibsqlDriver, newId: String, schema: { version: 1, tables: [marks] } });

/** Gives all rows the number of the round, again and again, and says each number when it is stored. */
async function writeForever(name: string) {
  const database = openMarks(name);
  const ids = Array.from({ length: 2000 }, (_, i) => ({ id: `mark-${i}` }));
  for (let round = 1; ; round++) {
    await database.write(upsert(marks, ids, { derive: mark => void (mark.round = round) }));
    process.stdout.write(`${round}\n`);
  }
}

const [, , file] = process.argv;
if (process.env.WRITE_FOREVER && file) await writeForever(file);
