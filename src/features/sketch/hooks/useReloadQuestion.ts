/** Only a browser's page can be reloaded. */
export const useReloadQuestion = (_isNeeded: boolean) => {};
