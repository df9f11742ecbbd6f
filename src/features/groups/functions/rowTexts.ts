import i18n from '@/core/i18n/i18n';
import { inDirectionOf, setApart } from '@/core/i18n/languages';
import { markup } from '@/core/utils/markup';
import { getMemberNameDisplay, type NamedGroup } from '@/features/chat/functions/names';
import { getSnippetAroundSearch, replaceWithBackground } from '@/features/chat/functions/searchHits';

const MESSAGE_RADIUS = 20;
const NAMES_RADIUS = 8;

/** What was said, cut to the part around the search text. */
export function getMessageDetail(text: string, textSearch: string | undefined) {
  const snippet = getSnippetAroundSearch(text, textSearch, MESSAGE_RADIUS);
  return replaceWithBackground(snippet && inDirectionOf(text, snippet), textSearch);
}

/** For a chat that a search has found: the members' names around the search text, or from the first if it isn't in them. */
export function getMembersDetail(group: NamedGroup, textSearch: string | undefined) {
  const names = getMemberNameDisplay(group);
  if (names.length < 2) return markup``;
  // Where the cut falls between two names, it leaves their comma.
  const snippet = getSnippetAroundSearch(names.join(','), textSearch, NAMES_RADIUS).replace(/^,|,(?=\.{3}$)/g, '');
  const shown = (snippet || names.join(',')).replace(/[^,]+?(?=,|\.{3}$|$)/g, setApart);
  return i18n.t('title_group_list_item_member').format(replaceWithBackground(shown, textSearch));
}
