/** The host that the page came from. Empty under Node, which knows this form, too. */
export const pageOrigin = globalThis.location?.origin ?? '';
