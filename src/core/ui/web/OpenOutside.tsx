import type { ComponentType } from 'react';

/** Every page can be shown inside the app. */
export const OpenOutside: ComponentType<{ address: string }> = () => null;
