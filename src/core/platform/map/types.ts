import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { Position } from '../position/types';

export interface StreetMapProps {
  /** The camera moves there when it changes. */
  center: Position;
  zoom: number;
  /** Otherwise the map is a still picture that takes no touches. */
  isInteractive?: boolean;
  /** Keeps the person's own dot in the middle. The dot shows either way, if the app may know the position. */
  followsUser?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Undefined where there is no map provider. */
export type StreetMap = ComponentType<StreetMapProps> | undefined;
