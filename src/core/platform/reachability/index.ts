/*
 * Feeds `watchReachability` from `expo-network`. An event only triggers a fresh read; its own
 * state is ignored.
 */
import { addNetworkStateListener, getNetworkStateAsync } from 'expo-network';
import { watchReachability } from './watch';

export const reachability = watchReachability({
  read: getNetworkStateAsync,
  onChange: listener => void addNetworkStateListener(() => listener()),
});
