import type { MapEvent } from '@/core/network/answers/map';
import { serverTime } from '../kernel/changeClock';
import { say } from '../kernel/texts';

const DAY = 24 * 60 * 60 * 1000;

/** The languages for which its picture was drawn. */
const drawn = new Set(['en', 'ko', 'vi', 'jp', 'cn', 'es', 'id', 'eg']);

/** What is going on on the map now. */
export function mapEvents(language: string): MapEvent[] {
  const [name, content] = [say('event_spring', language), say('event_spring_text', language)];
  const avatar = `event-spring-${drawn.has(language) ? language : 'en'}.svg`;
  const today = new Date().setHours(0, 0, 0, 0);
  const dates = { from_date: serverTime(today - 7 * DAY), to_date: serverTime(today + 21 * DAY) };
  return [{ id: 'spring-on-your-street', name, content, avatar, ...dates }];
}
