/** Without a screen, sizes are those that the designs were drawn for. */
export const appWindow = { width: 375, height: 812, isTablet: false };
