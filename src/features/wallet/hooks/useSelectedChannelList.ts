import { useState } from 'react';
import { toggleChannel } from '../functions/announcementChannels';

export function useSelectedChannelList(initial: readonly string[] = []) {
  const [selectedList, setSelectedList] = useState(initial);
  return {
    selectedList,
    setSelectedList,
    onToggleChannel: (type: string) => setSelectedList(selected => toggleChannel(selected, type)),
    isSelected: (type: string) => selectedList.includes(type),
  };
}
