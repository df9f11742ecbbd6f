import type { ReactNode } from 'react';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { getGoneText } from '../functions/groupKind';
import { useGroupOrGone } from '../hooks/useGroup';

interface ChatPageProps {
  groupId: string | null | undefined;
  children: ReactNode;
}

/** A page with what a chat's members have shared. Whoever is removed while it is open reads no further. */
export function ChatPage({ groupId, children }: ChatPageProps) {
  const { group, isGone } = useGroupOrGone(groupId);
  if (!isGone) return children;
  return (
    <TitledScreen title={group?.display_name ?? ''}>
      <EmptyScreen type={EmptyScreenType.NOT_PERMISSION} title={getGoneText(groupId, group)} />
    </TitledScreen>
  );
}
