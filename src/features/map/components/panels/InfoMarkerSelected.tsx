import { useRef, type ComponentType } from 'react';
import { useBackHandlerWhenFocused } from '@/core/utils/hooks/useBackHandlerWhenFocused';
import type { MapDisplayType } from '@/features/mapView/constants/markers';
import { getMapStore } from '../../data/mapStore';
import { useMapMarkersInfo } from '../../hooks/useMapMarkersInfo';
import { BusinessCardMapInfo } from './BusinessCardMapInfo';
import { GroupChatMapInfo } from './GroupChatMapInfo';
import { MapBusinessInfoComponent } from './MapBusinessInfoComponent';
import { MapImageInfoComponent } from './MapImageInfoComponent';
import { MapImageListInfoComponent, type ClusterPanelHandle } from './MapImageListInfoComponent';

export interface PeoplePanelProps {
  displayType: MapDisplayType;
  onHidden: () => void;
}

interface InfoMarkerSelectedProps {
  displayType: MapDisplayType;
  /** The person has closed the panel. */
  onDismiss?: () => void;
  /** False while another page of the tab is shown: back is then not for this one. */
  isInView?: boolean;
  /** Lists people and business cards. The page that has them on its map brings it. */
  PeoplePanel?: ComponentType<PeoplePanelProps>;
}

/** What was tapped on the map. */
export function InfoMarkerSelected(props: InfoMarkerSelectedProps) {
  const { displayType, onDismiss, isInView = true, PeoplePanel } = props;
  const { marker, isCluster } = useMapMarkersInfo(displayType);
  const cluster = useRef<ClusterPanelHandle>(null);

  const hide = () => {
    getMapStore().updateMapMarkersSelected(displayType);
    onDismiss?.();
  };

  useBackHandlerWhenFocused(() => {
    if (!isInView || !isCluster) return false;
    // The list of people has nothing inside it to go back from.
    if (cluster.current?.canGoBack() ?? true) hide();
    return true;
  });

  if (!marker) return null;
  if (isCluster && displayType !== 'BUSINESS_CARD') {
    return <MapImageListInfoComponent ref={cluster} displayType={displayType} onHidden={hide} />;
  }
  if (isCluster || marker.markerType === 'USER_PROFILE') {
    return PeoplePanel && <PeoplePanel displayType={displayType} onHidden={hide} />;
  }
  switch (marker.markerType) {
    case 'ALBUM':
      return <MapImageInfoComponent item={marker.data} hideDetailInfo={hide} />;
    case 'BUSINESS':
      return <MapBusinessInfoComponent info={marker.data} hideDetailInfo={hide} />;
    case 'COMMUNITY':
      return <GroupChatMapInfo groupId={marker.data.id} onHidden={hide} />;
    default:
      return <BusinessCardMapInfo item={marker.data} onHidden={hide} />;
  }
}
