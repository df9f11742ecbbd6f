import type { ComponentType } from 'react';
import type { Insets } from 'react-native';

/** The platform itself widens the area of a touch. */
export const HitArea: ComponentType<{ slop?: Insets | number | null }> = () => null;
