import { act } from 'react';
import { View } from 'react-native';
import { expect, test, vi } from 'vitest';
import { mount } from '@tests/helpers/mount';
import { StarRating } from './StarRating';

vi.mock('react-native-reanimated', () => ({
  default: { View },
  Easing: { elastic: vi.fn() },
  useAnimatedStyle: vi.fn(),
  useSharedValue: () => ({ get: vi.fn(), set: vi.fn() }),
  withTiming: vi.fn(),
}));

test.each([
  ['only show a rating leave touches to their row', { isDisable: true }, true],
  ['can be given take them', {}, false],
])('stars that %s', async (_, kind, isForRow) => {
  const onResponderGrant = vi.fn();
  const { unmount } = await mount(
    <View onStartShouldSetResponder={() => true} onResponderGrant={onResponderGrant}>
      <StarRating rating={3} {...kind} />
    </View>,
  );
  const touch = new MouseEvent('mousedown', { bubbles: true, buttons: 1 });
  act(() => void document.querySelector('svg')?.dispatchEvent(touch));
  expect(onResponderGrant).toHaveBeenCalledTimes(isForRow ? 1 : 0);
  await unmount();
});
