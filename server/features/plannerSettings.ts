/*
 * Reads and stores what a person has chosen for their planner, laid over built-in defaults, so
 * that somebody who has saved nothing still gets a full answer. Priority colours are rows of
 * planner_priorities, while the other choices are one JSON text in the person's own row. Both
 * saves answer with what is then read back from the database. The holidays of a year go through
 * the same settings, which decide whether any are shown and for which countries.
 */
import type { PlannerPrioritiesAnswer } from '@/core/network/answers/planner';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import { asJson, fromJson } from '../kernel/database';
import { asBody, recordOr, records, text, type Body } from '../kernel/reading';
import { notFound } from '../kernel/refusal';
import { requirePerson } from './people';
import { holidaysOf, type DatedHoliday } from './plannerHolidays';

/* A person's choices for their planner: the colours of the priorities, and whose holidays it shows. */

const PRIORITIES = [
  { id: 'level-s', level: 'S', color: '#D20100', background_color: '#F9D5D4' },
  { id: 'level-a', level: 'A', color: '#FB8500', background_color: '#FEE7CC' },
  { id: 'level-b', level: 'B', color: '#AA47BE', background_color: '#EED9F2' },
  { id: 'level-c', level: 'C', color: '#00447E', background_color: '#ABC2D0' },
  { id: 'level-d', level: 'D', color: '#0095FF', background_color: '#CEEBFE' },
  { id: 'level-e', level: 'E', color: '#00A379', background_color: '#CCEBE3' },
];

function priorities(call: Call): PlannerPrioritiesAnswer {
  const chosen = call.db.all<{ id: string }>(
    'SELECT id, color, background_color FROM planner_priorities WHERE person_id = ?',
    call.me,
  );
  // A level without a row finds undefined, whose spread adds nothing, so it keeps its default
  // colours. The order is that of PRIORITIES, whatever the order of the rows.
  return {
    event_priorities: PRIORITIES.map(level => ({ ...level, ...chosen.find(({ id }) => id === level.id) })),
    colors: PRIORITIES.map(({ color, background_color }) => ({ color, background_color })),
  };
}

function savePriorities(body: Body, call: Call): PlannerPrioritiesAnswer {
  for (const level of records(body.priorities)) {
    // Only an id from PRIORITIES may be stored, since priorities looks up no others.
    if (!PRIORITIES.some(({ id }) => id === level.id)) throw notFound();
    const colors = { color: text(level.color), background_color: text(level.background_color) };
    // Person and level are the key together, so saving a level again replaces its colours.
    call.db.put('planner_priorities', { person_id: call.me, id: level.id, ...colors }, 'person_id, id');
  }
  return priorities(call);
}

/** The ISO code of each country, by the key under which a profile names it. */
const COUNTRIES = {
  ko: 'KR',
  vi: 'VN',
  en: 'US',
  cn: 'CN',
  jp: 'JP',
  au: 'AU',
  es: 'ES',
  id: 'ID',
  eg: 'EG',
  de: 'DE',
  gb: 'GB',
};

function settingsOf(call: Call) {
  const person = requirePerson(call.db, call.me);
  // The order matters: stored choices replace the defaults above them, while id and the country
  // codes come last, so that a stored field of the same name can't replace these.
  return {
    is_show_holidays: true,
    is_show_current_location_weather: false,
    holidays_of_countries: person.country ? { [person.country]: true } : {},
    google_linked_accounts: [],
    ...fromJson<Body>(person.planner_settings, {}),
    id: call.me,
    holiday_country_codes: Object.entries(COUNTRIES).map(([holiday_code, country_code]) => ({
      holiday_code,
      country_code,
    })),
  };
}

function saveSettings(body: Body, call: Call) {
  // Merged one level deep: a field in the request replaces the stored one whole. If ko is stored
  // under holidays_of_countries and only vi is sent, only vi remains.
  const saved = { ...fromJson<Body>(requirePerson(call.db, call.me).planner_settings, {}), ...recordOr(body) };
  call.db.run('UPDATE people SET planner_settings = ? WHERE id = ?', asJson(recordOr(saved)), call.me);
  return settingsOf(call);
}

/** The holidays of the countries that the caller has chosen. */
export function holidaysFor(call: Call, year: number): DatedHoliday[] {
  const settings = settingsOf(call);
  // Both 1970 and 2099 still count.
  if (!settings.is_show_holidays || year < 1970 || year > 2099) return [];
  // Only a literal true chooses a country. The choice is stored by key, such as ko, but holidaysOf
  // gets the code, here KR.
  const chosen = Object.entries(COUNTRIES).filter(([key]) => asBody(settings.holidays_of_countries)[key] === true);
  return chosen.flatMap(([, country]) => holidaysOf(country, year, call.language));
}

export const settingRoutes: Routes = {
  'calendar/event-priority/list': forMembers((_, call) => priorities(call)),
  'calendar/event-priority/save-priorities': forMembers(savePriorities),
  'account/vererizi/setting': forMembers(saveSettings),
};
