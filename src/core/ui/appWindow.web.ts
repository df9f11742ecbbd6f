const COLUMN_WIDTH = 400;
const WIDE_FROM = 600;

/**
 * In a wide desktop window, the app is shown in a column. The transform makes the column the containing block of fixed
 * elements, so dialogs stay inside it too.
 */
function standInColumn(width: number) {
  const style = document.createElement('style');
  style.textContent = `
  @media (min-width: ${WIDE_FROM}px) {
    html { background: #E9E6F0; }
    body { width: ${width}px; margin: 0 auto; background: white; transform: translateZ(0); }
  }`;
  document.head.append(style);
}

const isWide = window.innerWidth >= WIDE_FROM;
/** Uses the screen's size, since toolbars reduce the window's height. Touch-screen laptops report a fine pointer. */
const isTablet =
  isWide && matchMedia('(pointer: coarse)').matches && Math.min(screen.width, screen.height) >= WIDE_FROM;

/** A narrow window may be enlarged later. Its column is then as wide as what all sizes were made for. */
const width = isWide && !isTablet ? COLUMN_WIDTH : window.innerWidth;

if (!isTablet) standInColumn(width);

export const appWindow = {
  width,
  height: window.innerHeight,
  isTablet,
};
