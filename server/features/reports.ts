/*
 * Takes a member's report, checks its type against a fixed list and stores it as a row of its own
 * under a fresh id, which is the answer.
 */
import { randomUUID } from 'node:crypto';
import { forMembers, type Call } from '../kernel/calls';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer } from '../kernel/plain';
import { optionalText, text, type Body } from '../kernel/reading';
import { badRequest } from '../kernel/refusal';

const REPORT_TYPES = new Set(['GROUP', 'EVENT', 'MAP_POST', 'MAP_COMMENT', 'BUSINESS_CARD', 'REVIEW']);

/** The id isn't looked up: a person is reported by the id of a personal chat, which may never have begun. */
function report(body: Body, call: Call) {
  const type = text(body.report_type);
  // An unknown type is refused before anything is written.
  if (!REPORT_TYPES.has(type)) throw badRequest();
  const id = randomUUID();
  call.db.put('reports', {
    id,
    person_id: call.me,
    report_type: type,
    report_id: text(body.report_id),
    reason: text(body.reason),
    content: optionalText(body.content, 1000) ?? '',
    created_at: Date.now(),
  });
  return { id };
}

/**
 * A deleted account keeps its row in people, emptied by an update, so the cascade doesn't fire
 * then and the person's reports remain, as rowsOfPeople has it.
 */
const tables = `
CREATE TABLE IF NOT EXISTS reports (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  report_type TEXT NOT NULL,
  report_id TEXT NOT NULL,
  reason TEXT NOT NULL,
  content TEXT NOT NULL,
  created_at INTEGER NOT NULL
);
`;

export const reportsFeature: Feature = {
  tables,
  routes: { chat: { 'report/create': forMembers(report) } },
  plain: { calls: { 'report/create': arbitraryAnswer } },
};
