/*
 * Changes a member's isolation and lists the isolated members of a group, both under the overlay.
 * The list is state of the component that uses the hook and is replaced by each answer. Changing
 * an isolation doesn't touch it, so it must be requested again afterwards.
 */
import { useState } from 'react';
import type { MemberRecord } from '@/core/network/answers/groups';
import type { IsolationRequest } from '@/core/network/services/chat';
import { chatApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { setIsolation } from '../data/isolation';

async function updateMemberIsolation(request: IsolationRequest): Promise<void> {
  await underOverlay(isWanted => setIsolation(request, isWanted));
}

export function useMemberIsolation() {
  const [memberIsolatons, setMemberIsolatons] = useState<readonly MemberRecord[]>([]);

  async function listMemberIsolation(request: { group_id: string }): Promise<void> {
    await underOverlay(
      () => chatApi.fetchIsolatedMember(request),
      ({ isolated_members }) => setMemberIsolatons(isolated_members),
    );
  }

  return { memberIsolatons, listMemberIsolation, updateMemberIsolation };
}
