import type { Ref } from 'react';
import type { View } from 'react-native';

/** `focus` is the pointer's offset from the view's centre. */
export type OnWheelZoom = (factor: number, focus: { x: number; y: number }) => void;

/** The ref of a view that zooms with the mouse wheel. A phone has none. */
export const useWheelZoom = (_onZoom: OnWheelZoom): Ref<View> => null;
