/** Does nothing, because all translations are bundled. */
export const useFetchLocalize = () => async () => {};
