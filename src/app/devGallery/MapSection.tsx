/*
 * Shows a clustered map whose points can be swapped between a small and a large sample. A press
 * takes two paths: state decides what `fetchData` returns from then on, and the map's ref receives
 * the new points at once.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { globalStyles } from '@/core/ui/globalStyles';
import { Spacing } from '@/core/ui/sizes';
import { ClusterMapView, type ClusterMapHandle } from '@/features/mapView/components/ClusterMapView';
import { tell } from './Example';
import { CITY, samplePoints } from './samplePoints';

/** Made beforehand, so that a press shows only what the map itself takes. */
const samples = [40, 10_000].map(samplePoints);

/** The clustered map, with few points and with very many. */
export function MapSection() {
  // Null until the map is mounted, which is why the press handler calls it with `?.`.
  const map = useRef<ClusterMapHandle>(null);
  const [points, setPoints] = useState(samples[0]!);
  return (
    <View style={globalStyles.fill}>
      <View style={{ flexDirection: 'row', gap: Spacing.xs, padding: Spacing.xs }}>
        {samples.map(sample => (
          <MyPrimaryButton
            key={sample.length}
            title={`${sample.length} points`}
            style={globalStyles.fill}
            onPress={() => {
              // Keeps later calls of `fetchData` in step with the sample just chosen.
              setPoints(sample);
              // Passes `sample` and not `points`, because the state changes only with the next
              // render and `points` still holds the old sample in this handler.
              map.current?.setClusterData(sample);
            }}
          />
        ))}
      </View>
      <ClusterMapView
        ref={map}
        initLocation={CITY}
        fetchData={() => points}
        onMarkerPressed={(_, markers) => tell('pressed', markers.length)}
        onZoomHasChanged={() => tell('zoomed')}
        rightStyle={{ top: Spacing.xl }}
      />
    </View>
  );
}
