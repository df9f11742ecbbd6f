import type { ComponentType } from 'react';
import type { Insets } from 'react-native';

/** Nothing to render: `hitSlop` works natively. */
export const HitArea: ComponentType<{ slop?: Insets | number | null }> = () => null;
