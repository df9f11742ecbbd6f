/** The root asks for texts from the server a while after start. All texts are built in, so there is nothing to fetch. */
export const useFetchLocalize = () => async () => {};
