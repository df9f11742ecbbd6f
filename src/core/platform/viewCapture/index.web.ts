import { createContext, domToCanvas } from 'modern-screenshot';
import { captureWith, MIME_TYPES } from './captureWith';
import { getLoadedFontRules } from './loadedFonts.web';

/** How long a picture may go on loading, in milliseconds. After that the view is drawn without it. */
const PATIENCE = 500;

/** What is shown only has to be read once more from the device, which may be slow. */
const READING_TIME = 10_000;

const isLoading = (element: HTMLElement, url: string) =>
  [...element.querySelectorAll('img')].some(({ complete, src }) => !complete && src === url);

export const viewCapture = captureWith(async (view, format) => {
  const element = view as unknown as HTMLElement;
  if (!element.isConnected || element.offsetWidth === 0 || element.offsetHeight === 0) {
    throw new Error('The view is not on the screen.');
  }
  const context = await createContext(element, {
    autoDestruct: true,
    scale: Math.max(devicePixelRatio, 2),
    timeout: PATIENCE,
    backgroundColor: format === 'jpg' ? 'white' : null,
    font: { cssText: await getLoadedFontRules(element.textContent, READING_TIME) },
    async fetchFn(url) {
      if (isLoading(element, url)) throw new Error('It would have to be waited for.');
      return false;
    },
    // The view's own drawing is an image, too. On a slow device the limit would leave it out, and the picture blank.
    onCreateForeignObjectSvg: () => void (context.timeout = 0),
  });
  context.timeout = READING_TIME;
  const canvas = await domToCanvas(context);
  const uri = canvas.toDataURL(MIME_TYPES[format], 1);
  return uri.slice(uri.indexOf(',') + 1);
});
