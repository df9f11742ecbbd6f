import type { ComponentType, ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { Position } from '../position/types';

/** The visible area: its centre, and how many degrees it is high and wide when the map faces north. */
export interface MapRegion extends Position {
  latitudeDelta: number;
  longitudeDelta: number;
}

export interface MapCamera extends Position {
  /** At zoom 0 the whole earth is 256 points wide, and each further level doubles that. */
  zoom: number;
  /** Degrees clockwise from north. */
  heading: number;
  /** Degrees from looking straight down. */
  pitch: number;
}

export interface MapViewport {
  region: MapRegion;
  zoom: number;
  heading: number;
  /** Of the map on the screen, in points. */
  width: number;
  height: number;
}

export interface MapHandle {
  /** Moves to `camera`, and leaves as it is what that doesn't name. 0 milliseconds: at once. */
  moveCamera(camera: Partial<MapCamera>, milliseconds?: number): void;
}

export interface MapViewProps {
  ref?: Ref<MapHandle>;
  /** Where the map opens. Later changes don't move it. */
  initialCamera: Position & { zoom: number };
  minZoom?: number;
  maxZoom?: number;
  /** A dot where the person is, if the app may know that. It never asks. */
  showsUser?: boolean;
  /** Keeps that dot in the middle while the person moves. */
  followsUser?: boolean;
  /** What a screen reader calls the map. */
  label: string;
  /** The language of place names: "ko". */
  language: string;
  /** Zooming keeps the middle where it is, for a map with a fixed pin. */
  zoomsAroundCentre?: boolean;
  /** With each step of a movement. */
  onMove?: (viewport: MapViewport) => void;
  /** Once the map has come to rest: after it opens, and after each movement, whoever caused it. */
  onSettle?: (viewport: MapViewport) => void;
  /** The person has begun to drag the map. */
  onDrag?: () => void;
  /** `MapMarkerView`s. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

export interface MapMarkerViewProps {
  position: Position;
  /** What a screen reader calls it. Needed with `onPress`. */
  label?: string;
  onPress?: () => void;
  /** The part of the view that stands on the position. */
  anchor?: 'center' | 'bottom';
  /** Higher ones lie on top. */
  layer?: number;
  /** False if the view never changes after its first render: Android then draws it once instead of with each frame. */
  isLive?: boolean;
  children: ReactNode;
}

export interface MapPictureProps extends Position {
  zoom: number;
  language: string;
  style?: StyleProp<ViewStyle>;
}

/** A map and the views on it. The library behind it is heavy, so use it through `features/mapView`'s `MapView`. */
export interface MapService {
  MapView: ComponentType<MapViewProps>;
  MapMarkerView: ComponentType<MapMarkerViewProps>;
  /** A still map that takes no touches, for lists. */
  MapPicture: ComponentType<MapPictureProps>;
  /** Reads what the library needs besides its script, so that later maps also open offline. */
  prepare?: () => Promise<void>;
}
