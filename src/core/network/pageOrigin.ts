/** A phone's app comes from no page: its build names the back-end. */
export const pageOrigin = '';
