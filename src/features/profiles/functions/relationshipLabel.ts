import type { TextKey } from '@/core/i18n/tables';
import { RELATIONSHIP_TYPES } from '@/features/friends/constants/relationshipTypes';

const { FRIEND, FAMILY, WORK, COMPANY, COLLEAGUE } = RELATIONSHIP_TYPES;

const labels = new Map<string, TextKey | undefined>([
  // That somebody is a friend needs no label of its own.
  [FRIEND, undefined],
  [FAMILY, 'title_profile_relationship_home'],
  [WORK, 'title_profile_relationship_work'],
  [COMPANY, 'title_profile_relationship_company'],
  [COLLEAGUE, 'title_profile_relationship_colleague'],
]);

/** The text for a friend's labels, which are stored joined by "_". */
export function getRelationshipLabel(relationship: unknown): TextKey | undefined {
  if (typeof relationship !== 'string' || !relationship) return undefined;
  return labels.has(relationship) ? labels.get(relationship) : 'title_profile_relationship_muti';
}
