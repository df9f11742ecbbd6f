import type { MapEvent } from '@/core/network/answers/map';
import { serverTime } from '../kernel/changeClock';

const DAY = 24 * 60 * 60 * 1000;

const words: Record<string, [name: string, content: string]> = {
  en: ['Spring on your street', 'Post a picture of what is in bloom near you. The whole neighbourhood will see it.'],
  ko: ['우리 동네 봄', '집 근처에 핀 꽃을 사진으로 남겨 보세요. 온 동네가 함께 봅니다.'],
  vi: ['Mùa xuân phố mình', 'Đăng ảnh những gì đang nở hoa gần nhà bạn để cả khu phố cùng ngắm.'],
};

/** What is going on on the map now. */
export function mapEvents(language: string): MapEvent[] {
  const spoken = language in words ? language : 'en';
  const [name, content] = words[spoken] ?? ['', ''];
  const today = new Date().setHours(0, 0, 0, 0);
  const dates = { from_date: serverTime(today - 7 * DAY), to_date: serverTime(today + 21 * DAY) };
  return [{ id: 'spring-on-your-street', name, content, avatar: `event-spring-${spoken}.svg`, ...dates }];
}
