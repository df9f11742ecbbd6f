import { LinkifyIt } from 'linkify-it';
import type { MarkupRule } from './markupRules';

const linkify = new LinkifyIt({ fuzzyEmail: true, fuzzyLink: true });

const withoutPrefix = (address: string) => address.replace(/^([a-z]+:)?\/\//i, '').replace(/^www\./i, '');

/** Matches bare URLs and e-mail addresses. */
export const linkRule = (options: {
  url: boolean;
  email: boolean;
  stripPrefix: boolean;
}): MarkupRule<'url' | 'email'> => ({
  type: options.url ? 'url' : 'email',
  *find(text) {
    for (const { index, lastIndex, schema, url, text: written } of linkify.match(text) ?? []) {
      const isEmail = schema === 'mailto:';
      if (!(isEmail ? options.email : options.url)) continue;
      const shown = options.stripPrefix && !isEmail ? withoutPrefix(written) : written;
      yield { index, length: lastIndex - index, shown: shown.replace(/\/$/, ''), address: url, parts: [written] };
    }
  },
});
