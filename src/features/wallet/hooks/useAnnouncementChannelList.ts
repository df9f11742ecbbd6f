/*
 * Fetches the channels for a source and hands them out with their setter, so that the caller can
 * change the list in place. A new source starts another fetch, and the old list stays until its
 * answer replaces it.
 */
import { useEffect, useState } from 'react';
import type { AnnouncementChannel } from '@/core/network/answers/wallet';
import { asFailure } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import type { ChannelSource } from '../constants/announcementChannels';

/** The channels that a business can choose from. Empty until they have been fetched. */
export function useAnnouncementChannelList(source?: ChannelSource, skip = false) {
  const [channelList, setChannelList] = useState<readonly AnnouncementChannel[]>([]);

  useEffect(() => {
    // Skipping fetches nothing, but doesn't empty a list that is already there.
    if (skip) return undefined;
    let isCurrent = true;
    const isSignedIn = latest();
    // Checked when the answer arrives, for failures too, so that an outdated request shows no
    // error.
    const isWanted = () => isCurrent && isSignedIn();
    businessApis.fetchAnnouncementChannelList({ source }).then(
      channels => isWanted() && setChannelList(channels),
      (error: unknown) => isWanted() && showError(asFailure(error).message),
    );
    // Runs on unmounting and before the effect runs again.
    return () => {
      isCurrent = false;
    };
  }, [source, skip]);
  return { channelList, setChannelList };
}
