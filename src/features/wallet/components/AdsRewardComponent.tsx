import type { ReactNode } from 'react';
import { View } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { useRewardAds } from '../hooks/useRewardAds';

interface AdsRewardComponentProps {
  /** Takes no presses itself, so it mustn't hold a button. */
  children: ReactNode;
  disabled?: boolean;
  onEarnedReward: () => void;
}

/** A press anywhere in it shows an advertisement. */
export function AdsRewardComponent({ children, disabled, onEarnedReward }: AdsRewardComponentProps) {
  const { showRewardAds } = useRewardAds(onEarnedReward);
  return (
    <MyTouchableOpacity accessibilityRole="button" disabled={disabled} onPress={() => void showRewardAds()}>
      <View pointerEvents="none">{children}</View>
    </MyTouchableOpacity>
  );
}
