import i18n from '@/core/i18n/i18n';

/** Who has given each reaction. */
type Reactions = Readonly<Record<string, readonly string[] | null | undefined>> | null | undefined;

export interface ReactionTab {
  /** Null stands for all reactions together. */
  type: string | null;
  name: string;
}

/** The tabs above the list of those who have reacted: the reaction that was given most comes first. */
export function getReactionTab(reactions: Reactions): ReactionTab[] {
  const counts = Object.entries(reactions ?? {}).map(([emoji, userIds]) => ({ emoji, count: userIds?.length ?? 0 }));
  if (counts.length === 0) return [];
  const total = counts.reduce((sum, { count }) => sum + count, 0);
  return [
    { type: null, name: i18n.t('title_reaction_all').format(total) },
    ...counts.sort((a, b) => b.count - a.count).map(({ emoji, count }) => ({ type: emoji, name: `${emoji} ${count}` })),
  ];
}

export interface ReactionRow {
  userId: string;
  emojis: string[];
  total: number;
}

/** Everybody who has reacted, once each, or only those who gave the chosen reaction. */
export function getReactionDetail(reactions: Reactions, chosen?: string | null): ReactionRow[] {
  const rows = new Map<string, ReactionRow>();
  for (const [emoji, userIds] of Object.entries(reactions ?? {})) {
    for (const userId of userIds ?? []) {
      const row = rows.get(userId) ?? { userId, emojis: [], total: 0 };
      if (!row.emojis.includes(emoji)) row.emojis.push(emoji);
      row.total += 1;
      rows.set(userId, row);
    }
  }
  const all = [...rows.values()];
  if (!chosen) return all;
  return all
    .filter(({ emojis }) => emojis.includes(chosen))
    .map(({ userId }) => ({ userId, emojis: [chosen], total: 1 }));
}
