/** Does nothing, because all translations are bundled. The root calls it shortly after startup. */
export const useFetchLocalize = () => async () => {};
