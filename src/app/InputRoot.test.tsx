import type { ComponentType, PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import { mount } from '@tests/helpers/mount';

const { controlEdgeToEdgeValues } = vi.hoisted(() => ({ controlEdgeToEdgeValues: vi.fn() }));

/** The keyboard's library hands this function all properties that a phone ignores, and it warns of those that are set. */
vi.mock('react-native-is-edge-to-edge', () => ({ isEdgeToEdge: () => true, controlEdgeToEdgeValues }));

test('a debug build on a phone starts without a warning about ignored properties', async () => {
  const { InputRoot } = await vi.importActual<{ InputRoot: ComponentType<PropsWithChildren> }>('./InputRoot.tsx');
  const { unmount } = await mount(<InputRoot />);
  expect(controlEdgeToEdgeValues).toHaveBeenCalledWith({});
  await unmount();
});
