import type { MembersVotedAnswer, VoterInfo } from '@/core/network/answers/votes';

export interface MemberVoteSummary extends VoterInfo {
  userId: string;
  /** What the member chose in each poll. */
  polls: { title: string; optionTitle: string[] }[];
}

/** Turns the voters of each option into the options of each voter. Polls are told apart by their title alone. */
export function groupByVoter(pairs: MembersVotedAnswer['polls']): MemberVoteSummary[] {
  const titles = [...new Set(pairs.map(({ title }) => title))];
  const voters = new Map<string, MemberVoteSummary>();
  for (const { title, option } of titles.flatMap(each => pairs.filter(pair => pair.title === each))) {
    for (const { user, role } of option.voters_info) {
      const voter = voters.get(user.id) ?? { user, role, userId: user.id, polls: [] };
      voters.set(user.id, voter);
      const poll = voter.polls.find(each => each.title === title);
      if (!poll) voter.polls.push({ title, optionTitle: [option.text] });
      else if (!poll.optionTitle.includes(option.text)) poll.optionTitle.push(option.text);
    }
  }
  return [...voters.values()];
}
