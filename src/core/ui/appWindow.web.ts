const COLUMN_WIDTH = 400;
const WIDE_FROM = 600;

/**
 * In a wide window the app stands in a column as wide as a phone. The transform makes the column the frame of
 * everything that is placed against the window, dialogs too, so that nothing is drawn beside it.
 */
function standInColumn() {
  const style = document.createElement('style');
  style.textContent = `
  /* Pulling a list down refreshes the list, not the page. */
  html, body { overscroll-behavior: none; }
  @media (min-width: ${WIDE_FROM}px) {
    html { background: #E9E6F0; }
    body { width: ${COLUMN_WIDTH}px; margin: 0 auto; background: white; transform: translateZ(0); }
  }`;
  document.head.append(style);
}

standInColumn();

const isWide = window.innerWidth >= WIDE_FROM;

export const appWindow = {
  width: isWide ? COLUMN_WIDTH : window.innerWidth,
  height: window.innerHeight,
  isTablet: false,
};
