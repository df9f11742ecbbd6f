/*
 * Lists announcement channels with their fees and lets a person tick them. The channels come from
 * the caller or from a fetch, the balance and `enable` decide which can be chosen, and
 * `useSelectedChannelList` holds the ticks. Each change of the ticks goes back to the caller
 * through an effect, so the caller's copy follows this one.
 */
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import type { StyleProp, TextStyle } from 'react-native';
import type { AnnouncementChannel } from '@/core/network/answers/wallet';
import { MyLabel } from '@/core/ui/inputs/MyRequiredText';
import { AnnouncementChannelType, type ChannelSource } from '../constants/announcementChannels';
import { canChooseChannel } from '../functions/announcementChannels';
import { useAnnouncementChannelList } from '../hooks/useAnnouncementChannelList';
import { useFetchWalletBalance } from '../hooks/useFetchWalletBalance';
import { useSelectedChannelList } from '../hooks/useSelectedChannelList';
import { BusinessWalletInfo } from './BusinessWalletInfo';
import { ChannelItemHorizontal, ChannelItemVertical } from './ChannelItem';

interface AnnouncementChannelSelectProps {
  title: string;
  /** Called with each change of the selection, and once at the start. */
  onChannelListSelected?: (types: readonly string[]) => void;
  /** The first selection. */
  selectedList?: readonly string[];
  source?: ChannelSource;
  /**
   * False blocks every channel. True still leaves each one to `canChooseChannel` and the balance.
   */
  enable?: boolean;
  /** Without it, the picker only lists the channels and their fees. */
  enableSelection?: boolean;
  /** Shown instead of those that would be fetched. */
  channels?: readonly AnnouncementChannel[];
  /**
   * The caller's own `channels` have the same effect.
   */
  ignoreFetch?: boolean;
  showBalancePoint?: boolean;
  businessId?: string;
  /**
   * Has an effect only with `showBalancePoint`.
   */
  showErrorPoint?: boolean;
  labelStyle?: StyleProp<TextStyle>;
}

/**
 * Kept outside the component, so that the default is the same array in each render.
 */
const FIRST_SELECTION = [AnnouncementChannelType.TOVIK];

/** The channels through which a business sends an announcement. */
export function AnnouncementChannelSelect(props: AnnouncementChannelSelectProps) {
  const { selectedList = FIRST_SELECTION, enable = true, enableSelection = true, channels, businessId } = props;
  // An empty `channels` counts as none: the fetched list is used instead.
  const hasOwn = Boolean(channels?.length);
  const { channelList } = useAnnouncementChannelList(props.source, Boolean(props.ignoreFetch) || hasOwn);
  const balance = useFetchWalletBalance(businessId, false);
  const selection = useSelectedChannelList(selectedList);
  const Item = enableSelection ? ChannelItemVertical : ChannelItemHorizontal;

  // Calls the newest `onChannelListSelected` without being a dependency of the effect, so a caller
  // that passes a new function with each render isn't called again for the same selection.
  const report = useEffectEvent((types: readonly string[]) => props.onChannelListSelected?.(types));
  useEffect(() => report(selection.selectedList), [selection.selectedList]);

  return (
    <View>
      <MyLabel isRequired={enableSelection} style={props.labelStyle}>
        {props.title}
      </MyLabel>
      {props.showBalancePoint && <BusinessWalletInfo businessId={businessId} showErrorPoint={props.showErrorPoint} />}
      {(hasOwn && channels ? channels : channelList).map(channel => (
        <Item
          key={channel.type}
          showFee
          channel={channel}
          enable={enable && canChooseChannel(channel, balance)}
          enableSelection={enableSelection}
          isSelected={selection.isSelected(channel.type)}
          onItemPress={selection.onToggleChannel}
        />
      ))}
    </View>
  );
}
