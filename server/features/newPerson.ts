import { randomBytes, randomUUID } from 'node:crypto';
import type { Database } from '../kernel/database';
import type { Person } from './people';

/** Letters and digits that nobody mistakes for one another. */
const REFER_LETTERS = 'ABCDEFGHJKMNPQRSTUVWXYZ23456789';

export const newSalt = (): string => randomBytes(16).toString('hex');

function newReferCode(db: Database): string {
  for (;;) {
    const code = [...randomBytes(6)].map(byte => REFER_LETTERS[byte % REFER_LETTERS.length]).join('');
    if (!db.one('SELECT 1 FROM people WHERE refer_code = ?', code)) return code;
  }
}

/** Adds an account; what isn't given has the start value of its column. */
export function addPerson(db: Database, given: Partial<Person> = {}): string {
  const now = Date.now();
  const person = {
    id: randomUUID(),
    salt: newSalt(),
    refer_code: given.refer_code ?? newReferCode(db),
    created_at: now,
    updated_at: now,
    ...given,
  };
  db.put('people', person);
  return person.id;
}
