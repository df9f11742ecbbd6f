/** Headless clients use the design's reference size. */
export const appWindow = { width: 375, height: 812, isTablet: false };
