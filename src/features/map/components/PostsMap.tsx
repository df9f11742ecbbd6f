import { ClusterMapView, type ClusterMapViewProps } from '@/features/mapView/components/ClusterMapView';
import type { MapDisplayType } from '@/features/mapView/constants/markers';
import { InfoMarkerSelected } from './panels/InfoMarkerSelected';

interface PostsMapProps extends ClusterMapViewProps {
  displayType: MapDisplayType;
  isInView: boolean;
  onDismiss: () => void;
}

/** The map itself, with the panel of what was tapped. It is too heavy for the start of the app. */
export const PostsMap = ({ displayType, isInView, onDismiss, ...map }: PostsMapProps) => (
  <>
    <ClusterMapView {...map} />
    <InfoMarkerSelected displayType={displayType} isInView={isInView} onDismiss={onDismiss} />
  </>
);
