import { useState } from 'react';
import { View } from 'react-native';
import { advertising } from '@/core/platform/advertising';
import { AdsType, getAdUnitId } from './adUnits';

/** Has zero height until an ad has loaded. */
export function MyBannerAds({ size }: { size?: string }) {
  const [height, setHeight] = useState(0);
  const { Banner } = advertising;
  if (!Banner) return null;
  return (
    <View style={{ height, overflow: 'hidden' }}>
      <Banner unitId={getAdUnitId(AdsType.BANNER)} size={size} onLoaded={setHeight} />
    </View>
  );
}
