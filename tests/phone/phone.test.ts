/** The phone itself: a run must fail when it should. Each fault is planted in the running app, as a file of its own. */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { startServer, type RunningServer } from '@server/start';
import { Phone } from './phone';

const SCREEN = 'src/features/planted/screens/PlantedScreen.tsx';
const SERVICE = 'src/core/platform/planted/index.ts';

let server: RunningServer;
let phone: Phone;
let lastRoot = 1;

/** Renders a component, whose body is `body`, beside the app and inside an error boundary that shows nothing. */
function render(body: string, file = SCREEN) {
  const plant = phone.evaluate(
    `({ createElement: h, Component, useState }, { AppRegistry, View, Text, TouchableOpacity, requireNativeComponent }, rootTag) => {
      function Planted() { ${body}; return null; }
      class Boundary extends Component {
        state = {};
        static getDerivedStateFromError = () => ({ hasFailed: true });
        render = () => (this.state.hasFailed ? null : h(Planted));
      }
      AppRegistry.registerComponent('planted', () => Boundary);
      AppRegistry.runApplication('planted', { rootTag, initialProps: {}, fabric: true });
    }`,
    file,
  );
  const [react, reactNative] = ['react', 'react-native'].map(name => phone.require(`node_modules/${name}/index.js`));
  plant(react, reactNative, (lastRoot += 10));
}

/** Ends with the first fault; a run without one would wait in vain. */
const failure = () => phone.see('what never shows').then(String, (error: Error) => error.message);

beforeAll(async () => {
  server = await startServer({ quiet: true });
  phone = new Phone(server.url);
  await phone.see(/Auto-translate/);
});

// One mistake may be told more than once, and none of that may be left for the next test.
afterEach(async () => {
  phone.evaluate(`RN$stopSurface(${lastRoot})`, SCREEN);
  await vi.waitFor(() => phone.settle());
});

afterAll(() => phone.close().finally(() => server.close()));

test.each([
  [
    'the DOM, though an error boundary catches it',
    'document.title',
    /document is not defined\s+in src\/.*Screen.tsx:2/,
  ],
  [
    'a built-in that Hermes lacks, though it is caught',
    'try { [1].toSorted() } catch {}',
    /toSorted is not a function/,
  ],
  [
    'any error that a boundary catches',
    'throw new (class Own extends Error {})("Bad row")',
    /Reported: Error: Bad row/,
  ],
  ['an exception in a timer', 'setTimeout(() => { throw new Error("Late") })', /Uncaught: Error: Late/],
  ['an unhandled rejection', 'Promise.reject(new Error("Lost"))', /Unhandled rejection: Error: Lost/],
  ['a logged error', 'console.error("Broken")', /Logged error: Broken/],
  ['a logged warning', 'console.warn("Swallowed")', /Logged warning: Swallowed/],
  ['text outside <Text>', 'return h(View, null, "Bare")', /Text outside <Text>: "Bare", in Planted/],
  ['a style of the browser', 'return h(View, { style: { outlineStyle: "none" } })', /no outlineStyle "none"/],
  [
    'a margin that comes too late',
    'return h(View, { style: { marginTop: 1, marginVertical: 8 } })',
    /a part of "marginVertical"/,
  ],
  [
    'a smallest size beside a share of the room',
    'return h(View, null, h(View, { style: { flex: 1, minHeight: 9 } }), h(View, { style: { flex: 2 } }))',
    /the share of "flex" to the "minHeight"/,
  ],
  ['a role that a touchable drops', 'return h(TouchableOpacity, { role: "tab" })', /never hear of role="tab"/],
  ['a state that Android lacks', 'return h(View, { "aria-pressed": true })', /never hear of aria-pressed="true"/],
  [
    'news that are never announced',
    'return h(Text, { "aria-live": "polite", style: { includeFontPadding: false } }, "New")',
    /never hear of aria-live="polite"/,
  ],
  ['a text with the padding of its font', 'return h(Text, null, "Tall")', /without "includeFontPadding: false"/],
  [
    'a layout that never ends',
    `const [height, grow] = useState(1);
     return h(View, { style: { height }, onLayout: () => grow(height + 1) })`,
    /The layout never ends, in Planted/,
  ],
  ['a font that the build lacks', 'return h(Text, { style: { fontFamily: "Noto" } })', /Font not embedded: Noto/],
  ['a native module without a fake', 'expo.modules.ExpoBattery', /module without a fake: ExpoBattery/],
  ['a native call without a fake', 'try { expo.modules.ExpoDevice.reboot() } catch {}', /fake: ExpoDevice.reboot/],
  ['a native view without a fake', 'return h(requireNativeComponent("Globe"))', /Globe/],
  ['a built-in on what a fake returns', 'expo.modules.ExpoLocalization.getLocales().toSorted()', /toSorted is not/],
])('a run fails on %s', async (_, body, message) => {
  render(body);
  expect(await failure()).toMatch(message);
});

test('a run fails on a device service that throws, though its caller catches it', async () => {
  render('(async () => { throw new Error("No sensor") })().catch(() => {})', SERVICE);
  expect(await failure()).toContain(`Thrown: Error: No sensor\n    in ${SERVICE}:2`);
});

test('a fault inside the bundle is told by its source file', async () => {
  const { showToast, toastRef } = phone.require<any>('src/core/utils/feedback.ts');
  const { current } = toastRef;
  toastRef.current = {};
  expect(() => showToast()).toThrow();
  toastRef.current = current;
  expect(await failure()).toMatch(/is not a function\s+in src\/core\/utils\/feedback.ts:\d+/);
});

test('an error that the app throws and catches on purpose is no fault', async () => {
  const text = 'h(Text, { style: { includeFontPadding: false } }, "Sound")';
  render(`try { throw new Error("Expected") } catch {} return ${text}`);
  await phone.see('Sound');
  await phone.settle();
});
