import { useRef, useState } from 'react';
import { View } from 'react-native';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { globalStyles } from '@/core/ui/globalStyles';
import { Spacing } from '@/core/ui/sizes';
import { ClusterMapView, type ClusterMapHandle } from '@/features/mapView/components/ClusterMapView';
import { tell } from './Example';
import { CITY, samplePoints } from './samplePoints';

/** The clustered map, with few points and with very many. */
export function MapSection() {
  const map = useRef<ClusterMapHandle>(null);
  const [count, setCount] = useState(40);
  return (
    <View style={globalStyles.fill}>
      <View style={{ flexDirection: 'row', gap: Spacing.xs, padding: Spacing.xs }}>
        {[40, 10_000].map(size => (
          <MyPrimaryButton
            key={size}
            title={`${size} points`}
            style={globalStyles.fill}
            onPress={() => {
              setCount(size);
              map.current?.setClusterData(samplePoints(size));
            }}
          />
        ))}
      </View>
      <ClusterMapView
        ref={map}
        initLocation={CITY}
        fetchData={() => samplePoints(count)}
        onMarkerPressed={(_, markers) => tell('pressed', markers.length)}
        onZoomHasChanged={() => tell('zoomed')}
        rightStyle={{ top: Spacing.xl }}
      />
    </View>
  );
}
