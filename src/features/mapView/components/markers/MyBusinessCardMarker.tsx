/*
 * Draws a business card on the map, either as a picture with the company's name and industry
 * beside it or as a cluster frame with a count. `totalPoints` chooses between the two. Position,
 * label and press go to `MapMarkerView`, so the component has to stand inside a `MapView`. It
 * keeps no state of its own.
 */
import { StyleSheet, View } from 'react-native';
import type { CardOnMap } from '@/core/network/answers/nearby';
import type { Position } from '@/core/platform/position/types';
import { globalStyles } from '@/core/ui/globalStyles';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { SquircleView } from '@/core/ui/images/SquircleView';
import { DefaultAvatar } from '@/core/ui/pictures/placeholders';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getIndustryDataType } from '@/features/businessCards/functions/getIndustryDataType';
import { MapMarkerView } from '../MapView';
import { ClusterFrame, MarkerFrame } from './MarkerFrame';
import { MarkerImage } from './MarkerImage';

interface MyBusinessCardMarkerProps {
  item: CardOnMap;
  coordinate: Position;
  url?: string;
  imageBase64?: string | null;
  /**
   * 0, or left out, for a single card. A 1 gives the cluster look here, whereas `MyUserMarker`
   * needs at least 2.
   */
  totalPoints?: number;
  onPressed: () => void;
}

/**
 * Shared by the picture and the avatar's squircle, so both take the same room.
 */
const SIDE = normalize(48);

export function MyBusinessCardMarker(props: MyBusinessCardMarkerProps) {
  const { item, coordinate, url, imageBase64, totalPoints = 0, onPressed } = props;
  const { color } = useTheme();
  // The card itself may be missing as well as its name; the empty string keeps the label a string.
  const company = item.business_card?.company_name ?? '';
  // Also decides how the text is divided: with an industry the name gets one line, without one it
  // gets two, so the block stays within two lines.
  const industry = getIndustryDataType(item.business_card?.company_industry)?.name;
  // `||` also passes over an empty string: an empty `imageBase64` falls back to `url`. With
  // neither, the default avatar is drawn; the error image is for an address that yields no
  // picture.
  const picture = imageBase64 || url;
  // Even a cluster of one card's addresses looks like a cluster.
  const isCluster = totalPoints > 0;
  // The named company is itself one of those counted, so a count of 3 reads "+2" and a count of 1
  // shows the name alone. `isLive` is set for the single card, the look that has a picture to
  // load.
  return (
    <MapMarkerView
      position={coordinate}
      label={totalPoints > 1 ? `${company} +${totalPoints - 1}` : company}
      onPress={onPressed}
      isLive={!isCluster}
    >
      {isCluster ? (
        <ClusterFrame count={totalPoints} />
      ) : (
        <View style={styles.card}>
          {picture ? (
            <MarkerFrame>
              <MarkerImage
                source={{ uri: picture }}
                style={styles.picture}
                containerStyle={styles.picture}
                resizeMode="cover"
                errorImage={<ErrorImageDefault style={styles.picture} />}
              />
            </MarkerFrame>
          ) : (
            <SquircleView width={SIDE} height={SIDE} borderWidth={normalize(0.5)} borderColor={color.primary}>
              <DefaultAvatar width="100%" height="100%" />
            </SquircleView>
          )}
          <View style={styles.texts}>
            <MyTextMediumXs numberOfLines={industry ? 1 : 2} style={styles.company}>
              {company}
            </MyTextMediumXs>
            {industry ? (
              <MyTextXs numberOfLines={1} style={styles.industry}>
                {industry}
              </MyTextXs>
            ) : null}
          </View>
        </View>
      )}
    </MapMarkerView>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxxs,
    width: normalize(150),
    padding: normalize(10),
  },
  picture: { width: SIDE, height: SIDE, borderRadius: normalize(16), overflow: 'hidden' },
  texts: {
    ...globalStyles.fill,
    paddingHorizontal: Spacing.xxs,
    borderRadius: RadiusSizes.md,
    backgroundColor: '#FFFFFFD9',
  },
  company: { color: '#2B2838' },
  industry: { color: '#6B667A' },
});
