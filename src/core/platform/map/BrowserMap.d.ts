import type { ComponentType } from 'react';
import type { MapViewProps } from './types';

/** For the Android check: `PageMap` is built for a browser, and finds the browser's form. */
export const BrowserMap: ComponentType<MapViewProps>;
