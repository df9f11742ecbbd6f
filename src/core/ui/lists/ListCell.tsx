/** Only a browser needs one of its own. */
export const ListCell = undefined;
