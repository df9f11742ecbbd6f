/*
 * Shows a banner where the platform offers one and a unit id is configured, and otherwise renders
 * nothing.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { advertising } from '@/core/platform/advertising';
import { AdsType, getAdUnitId } from './adUnits';

/** Has zero height until an ad has loaded. */
export function MyBannerAds({ size }: { size?: string }) {
  // The banner has to be mounted at height 0, since its own `onLoaded` supplies the height.
  const [height, setHeight] = useState(0);
  const { Banner } = advertising;
  const unitId = getAdUnitId(AdsType.BANNER);
  if (!Banner || !unitId) return null;
  return (
    <View style={{ height, overflow: 'hidden' }}>
      <Banner unitId={unitId} size={size} onLoaded={setHeight} />
    </View>
  );
}
