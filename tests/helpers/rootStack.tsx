import {
  BaseNavigationContainer,
  createNavigatorFactory,
  StackRouter,
  TabRouter,
  useNavigationBuilder,
  type NavigationState,
} from '@react-navigation/core';
import { act, Fragment, type ComponentType } from 'react';
import { navigationRef, routersRef } from '@/core/navigation/navigation';
import { openForms } from '@/core/navigation/openForms';
import { pageRules } from '@/core/navigation/pageRules';
import { mainTabs, ScreenConstant, type ScreenName } from '@/core/navigation/screenConstant';
import { mount } from './mount';

/** Navigators without UI. All their screens stay mounted, as on a phone. */
const navigator = (router: any): Record<'Navigator' | 'Screen', ComponentType<any>> =>
  createNavigatorFactory(function Navigator(props: any) {
    const { state, descriptors, NavigationContent } = useNavigationBuilder(router, props);
    return (
      <NavigationContent>
        {state.routes.map(({ key }) => (
          <Fragment key={key}>{descriptors[key]!.render()}</Fragment>
        ))}
      </NavigationContent>
    );
  } as any)() as any;

const Stack = navigator(StackRouter);
const Tabs = navigator(TabRouter);
const Empty = () => null;

const MainTabs = () => (
  <Tabs.Navigator>
    {mainTabs.map(name => (
      <Tabs.Screen key={name} name={name} component={Empty} />
    ))}
  </Tabs.Navigator>
);

/** The one tab that also opens on the stack. */
const onStack = (name: ScreenName) => name === mainTabs[0] || !mainTabs.some(tab => tab === name);
const names = Object.values(ScreenConstant).filter(name => name !== ScreenConstant.MAIN && onStack(name));

/** The app's root stack, at the main screen. Its screens are empty, but for those that are given. */
export function openRootStack(screens: Partial<Record<ScreenName, ComponentType>> = {}) {
  routersRef.current = null;
  const remember = (state?: NavigationState) => {
    routersRef.current = state?.routes ?? null;
  };
  return mount(
    <BaseNavigationContainer ref={navigationRef} onStateChange={remember}>
      <Stack.Navigator UNSTABLE_router={pageRules}>
        <Stack.Screen name={ScreenConstant.MAIN} component={MainTabs} />
        {names.map(name => (
          <Stack.Screen key={name} name={name} component={screens[name] ?? Empty} />
        ))}
      </Stack.Navigator>
    </BaseNavigationContainer>,
  );
}

/** Takes one step after the other, and lets the screens follow. */
export const go = (...steps: (() => unknown)[]) =>
  steps.reduce<Promise<unknown>>((before, step) => before.then(() => act(async () => void step())), Promise.resolve());

/** Marks the page in front as a form in which something is entered. Returns what to call when that is saved or given up. */
export function typeInFront() {
  const { key } = navigationRef.getRootState()!.routes.at(-1)!;
  const form = { name: key, pageKey: key, isChanged: true };
  openForms.add(form);
  return () => void openForms.delete(form);
}
