import type { ComponentType } from 'react';

/** Not needed on Android, where the WebView can show every page. */
export const OpenOutside: ComponentType<{ address: string }> = () => null;
