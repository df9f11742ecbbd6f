import type { SharedValue } from 'react-native-reanimated';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { MapMarkerItem } from '../constants/markers';
import { MyBusinessCardMarker } from './markers/MyBusinessCardMarker';
import { MyImageMarker } from './markers/MyImageMarker';
import { MyUserMarker } from './markers/MyUserMarker';

interface ClusterMarkerProps {
  item: MapMarkerItem;
  scaleShared: SharedValue<number>;
  onPressed: () => void;
}

/** The marker of a point or cluster, by its kind. */
export function ClusterMarker({ item, scaleShared, onPressed }: ClusterMarkerProps) {
  const { t } = useTranslation();
  const shared = { coordinate: item.coordinate, url: item.url, totalPoints: item.pointsCount, onPressed };
  switch (item.markerType) {
    case 'ALBUM': {
      const count = item.pointsCount ?? 1;
      const label = count > 1 ? `${t('title_preview_image_list')}: ${count}` : t('label_message_photo');
      const imageBase64 = item.data.file_data?.image_base64;
      return <MyImageMarker {...shared} label={label} imageBase64={imageBase64} scaleShared={scaleShared} />;
    }
    case 'COMMUNITY':
    case 'BUSINESS':
      return <MyImageMarker {...shared} label={item.data.name ?? ''} scaleShared={scaleShared} />;
    case 'USER_PROFILE':
      return <MyUserMarker {...shared} item={item.data} />;
    case 'BUSINESS_CARD':
      return <MyBusinessCardMarker {...shared} item={item.data} />;
    default:
      return null;
  }
}
