import { View } from 'react-native';
import { expect, onTestFinished, test } from 'vitest';
import { mount } from '@tests/helpers/mount';
import { FittingText } from './FittingText.web';

test('a title that fits in the system’s font still fits once the app’s wider one has come', async () => {
  const fonts = new EventTarget();
  // Must come before mounting, when the component subscribes to the font event.
  Object.defineProperty(document, 'fonts', { value: fonts, configurable: true });
  onTestFinished(() => void Reflect.deleteProperty(document, 'fonts'));
  const { unmount } = await mount(
    <View>
      <FittingText testID="title">Create business card</FittingText>
    </View>,
  );
  onTestFinished(unmount);
  const title = document.querySelector<HTMLElement>('[data-testid=title]')!;
  // Steps of 0.05 lead from 120 through 102 at zoom 0.85 to 96 at 0.8, the first that fits.
  const scrollWidth = () => Math.round(120 * Number(title.style.zoom));
  Object.defineProperties(title, { clientWidth: { value: 100 }, scrollWidth: { get: scrollWidth } });

  fonts.dispatchEvent(new Event('loadingdone'));
  expect(scrollWidth()).toBeGreaterThan(90);
  expect(scrollWidth()).toBeLessThanOrEqual(100);
});
