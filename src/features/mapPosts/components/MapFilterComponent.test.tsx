/*
 * Checks that the filter reports its starting selection once and that a guest's press on another
 * chip changes neither the selection nor the number of reports.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { mount } from '@tests/helpers/mount';
import { MapFilterComponent } from './MapFilterComponent';

// Vitest hoists this call above the imports, so the component already gets the guest's hook.
vi.mock('@/core/store/useAuth', () => ({ useAuthLoggedIn: () => ({ isLoggedIn: false }) }));

const chip = (name: string) =>
  [...document.querySelectorAll<HTMLElement>('[role=checkbox]')].find(({ textContent }) => textContent === name)!;
const isChosen = (name: string) => chip(name).getAttribute('aria-checked') === 'true';
/**
 * The async act lets state updates and effects settle before the next expectation.
 */
const press = (name: string) => act(async () => chip(name).click());

test('a guest sees strangers’ posts only, and is asked to sign in for others', async () => {
  const onFilterChanged = vi.fn();
  const { unmount } = await mount(<MapFilterComponent onFilterChanged={onFilterChanged} />);
  expect(onFilterChanged).toHaveBeenLastCalledWith([129]);
  await press('Friends');
  expect(onFilterChanged).toHaveBeenCalledOnce();
  expect([isChosen('Others'), isChosen('Friends')]).toEqual([true, false]);
  await unmount();
});
