/** Covered screens and hidden tabs stay in the document, but the keyboard must not get into them. */
export const isInReach = (element: Element) => element.isConnected && !element.closest('[aria-hidden="true"], [inert]');
