/*
 * Draws a person on the map: alone as a framed picture with the name below, or together with
 * others as a cluster frame with a count. The name comes from `item` in both cases, as visible
 * text for one person and as the marker's label for either look. It has to stand inside a
 * `MapView`, since `MapMarkerView` does the placing and takes the press.
 */
import { StyleSheet, View } from 'react-native';
import type { PersonOnMap } from '@/core/network/answers/nearby';
import type { Position } from '@/core/platform/position/types';
import { globalStyles } from '@/core/ui/globalStyles';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { MapMarkerView } from '../MapView';
import { ClusterFrame, MarkerFrame } from './MarkerFrame';
import { MarkerImage } from './MarkerImage';

interface MyUserMarkerProps {
  item: PersonOnMap;
  coordinate: Position;
  /**
   * Unused by a cluster, which shows an icon instead of a picture.
   */
  url?: string;
  totalPoints?: number;
  onPressed: () => void;
}

export function MyUserMarker({ item, coordinate, url, totalPoints = 0, onPressed }: MyUserMarkerProps) {
  const name = getUserDisplayName(item.user);
  // A count of 1 still shows the person, with picture and name.
  const isCluster = totalPoints > 1;
  // The named person is one of those counted, so 4 people read as the name and "+3".
  return (
    <MapMarkerView
      position={coordinate}
      label={isCluster ? `${name} +${totalPoints - 1}` : name}
      onPress={onPressed}
      isLive={!isCluster}
    >
      {isCluster ? (
        <ClusterFrame count={totalPoints} />
      ) : (
        <View style={styles.area}>
          <MarkerFrame>
            <MarkerImage
              source={{ uri: url }}
              style={styles.picture}
              containerStyle={styles.picture}
              resizeMode="cover"
              errorImage={<ErrorImageDefault style={styles.picture} />}
            />
          </MarkerFrame>
          <View style={styles.label}>
            <MyTextXs numberOfLines={2} style={styles.name}>
              {name}
            </MyTextXs>
          </View>
        </View>
      )}
    </MapMarkerView>
  );
}

/**
 * The label's fixed width makes a long name wrap, and be cut after two lines, instead of widening
 * the marker: 60 plus 10 on either side is 80 before `normalize`.
 */
const styles = StyleSheet.create({
  area: { ...globalStyles.center, padding: normalize(10) },
  picture: { width: normalize(48), height: normalize(48), borderRadius: normalize(16), overflow: 'hidden' },
  label: {
    width: normalize(60),
    marginTop: Spacing.xxxs,
    paddingHorizontal: Spacing.xxxs,
    borderRadius: RadiusSizes.md,
    backgroundColor: '#FFFFFFD9',
  },
  name: { textAlign: 'center', color: '#2B2838' },
});
