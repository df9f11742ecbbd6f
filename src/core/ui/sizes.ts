import { appWindow } from './appWindow';

const PHONE = { width: 375, height: 812 };
const TABLET = { width: 1600 / 3, height: 2560 / 3 };
const base = appWindow.isTablet ? TABLET : PHONE;

/** The short side is the width, whichever way the device was held when the app started. */
const deviceWidth = Math.min(appWindow.width, appWindow.height);
const deviceHeight = Math.max(appWindow.width, appWindow.height);

export const scale = (size: number) => (deviceWidth / base.width) * size;
export const verticalScale = (size: number) => (deviceHeight / base.height) * size;
export const moderateScale = (size: number, factor = 0.5) => size + (scale(size) - size) * factor;
export const moderateVerticalScale = (size: number, factor = 0.5) => size + (verticalScale(size) - size) * factor;

/** Design points (for a phone 375 wide) to points on this device. */
export const normalize = (size: number) => moderateScale(size, 1);

export { scale as s, verticalScale as vs, moderateScale as ms, moderateVerticalScale as mvs };

const normalizeAll = <K extends string>(table: Record<K, number>) =>
  Object.fromEntries(Object.entries<number>(table).map(([key, size]) => [key, normalize(size)])) as Record<K, number>;

/** Adds a reverse mapping from value to key, like a numeric enum's. */
export const withKeyOfValue = <K extends string>(table: Record<K, number>) =>
  ({
    ...Object.fromEntries(Object.entries<number>(table).map(([key, value]) => [value, key])),
    ...table,
  }) as Record<K, number> & { readonly [value: number]: K | undefined };

export const Spacing = normalizeAll({
  xxxs: 2,
  xxs: 4,
  xls: 6,
  xs: 8,
  xsm: 10,
  sm: 12,
  smd: 14,
  md: 16,
  lg: 18,
  xl: 20,
  xsl: 24,
  xxl: 30,
});

export const FontSizes = normalizeAll({
  xxxs: 8,
  xxs: 10,
  xs: 12,
  sm: 14,
  md: 16,
  lg: 18,
  xl: 20,
  xls: 24,
  xxsl: 28,
  xxl: 30,
  xxxl: 40,
  xxxxl: 60,
  xxxxxl: 80,
});

export const ButtonSize = withKeyOfValue(normalizeAll({ md: 44, sm: 40, xs: 34, xl: 46 }));
export const RadiusSizes = normalizeAll({ xxs: 2, xs: 4, md: 8 });
export const LineSizes = normalizeAll({ xs: 1, xm: 2, xms: 3 });

export const HeaderSize = normalize(50);
export const SectionHeight = normalize(52);
export const InputHeight = normalize(44);

/** The window's own width and height, not its short and long side. */
export const SCREEN_WIDTH = appWindow.width;
export const SCREEN_HEIGHT = appWindow.height;

/** The maximum width of phone-sized content, on tablets too. */
export const MOBILE_WIDTH = normalize(375);
