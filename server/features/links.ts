import type { DynamicLinkAnswer } from '@/core/network/answers/links';
import { forGuests, type Call } from '../kernel/calls';
import type { Feature } from '../kernel/feature';
import { optionalText, recordOr, text, type Body } from '../kernel/reading';

/** This back-end has no shop site with a session of its own, so the link is an ordinary app link. */
function createShopLink(body: Body, call: Call): DynamicLinkAnswer {
  const data = recordOr(body.data);
  const query = new URLSearchParams({ lang: optionalText(data.lang) ?? call.language });
  return { dynamic_link: `${call.url}/BUSINESS/${encodeURIComponent(text(data.id))}?${query}` };
}

export const linksFeature: Feature = {
  routes: { social: { 'dynamic-link/tovik/create-with-session': forGuests(createShopLink) } },
};
