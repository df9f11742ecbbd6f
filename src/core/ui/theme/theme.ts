/** Keep these names and their nesting: a business's colours are merged over them by key. */
export interface Palette {
  /**
   * Equal to `primary` in both palettes. A business theme that overrides only `primary` leaves
   * this at the app's own colour.
   */
  primaryDefault: string;
  primary: string;
  /**
   * Goes with `primary`: white beside the violet #8653F5 of the light palette, #090909 beside the
   * yellow #FAD200 of the dark one.
   */
  primaryContrast: string;
  primaryLight: string;
  /**
   * Another hue than `primary`, not a darker shade of it: yellow beside violet in the light
   * palette, blue beside yellow in the dark one.
   */
  primaryDark: string;
  secondary: string;
  secondaryLight: string;
  secondaryTertiary: string;
  secondaryTertiaryLight: string;
  secondaryGreen: string;
  secondaryGreenLight: string;
  secondaryYellow: string;
  /**
   * Repeats outer names with values of its own: in the light palette `accents.primary` is #D20100
   * while `primary` is #8653F5.
   */
  accents: {
    primary: string;
    primaryLight: string;
    secondary: string;
    secondaryLight: string;
    secondaryTertiary: string;
    secondaryTertiaryLight: string;
  };
  /** A scale of darkness: 0 is white, a higher key is darker. So is `interface`. */
  text: Record<125 | 100 | 90 | 80 | 60 | 40 | 20 | 0, string>;
  /**
   * Has a step 30, which `text` lacks, but no 90 or 125.
   */
  interface: Record<100 | 80 | 60 | 40 | 30 | 20 | 0, string>;
  /**
   * The same in both palettes, so the dark one has a white primary background too.
   */
  background: { primary: string; secondary: string; tertiary: string };
  state: { success: string; warning: string; error: string };
  tab: { active: string; inactive: string };
  /**
   * Equals `interface[20]` in both palettes, but is written out separately, so a change to one
   * doesn't reach the other.
   */
  line: string;
  /** Only the light palette has a darker divider. */
  lineDark?: string;
  gradient: string[];
  chat: { background: string; line_date: string };
  /** Only the light palette has the colours of orders. */
  kiosk?: { paid: string; waitingPayment: string; summary: string };
}

/**
 * The palette sits under `color`, so a business theme must nest its values there too, as in {
 * color: { primary: '#112233' } }.
 */
export interface Theme {
  color: Palette;
}

/**
 * `as const` keeps the values literal. Without it the type below would widen from 'light' | 'dark'
 * to string.
 */
export const ThemeMode = { LIGHT: 'light', DARK: 'dark' } as const;
export type ThemeMode = (typeof ThemeMode)[keyof typeof ThemeMode];

/** Reserved for a stored choice of the mode. */
export const APP_THEME_MODE = 'APP_THEME_MODE';

/**
 * Also the default of the theme context. Treat it as read-only, because all readers share this one
 * object.
 */
export const lightTheme: Theme = {
  color: {
    primaryDefault: '#8653F5',
    primary: '#8653F5',
    primaryContrast: '#FFFFFF',
    primaryLight: '#E6DEF8',
    primaryDark: '#FAD200',
    secondary: '#00A6FF',
    secondaryLight: '#FDF2E0',
    secondaryTertiary: '#023047',
    secondaryTertiaryLight: '#CCD6DB',
    secondaryGreen: '#00A379',
    secondaryGreenLight: '#CCEBE3',
    secondaryYellow: '#FFE68C',
    accents: {
      primary: '#D20100',
      primaryLight: '#F9D5D4',
      secondary: '#F7BE65',
      secondaryLight: '#CEEBFE',
      secondaryTertiary: '#FB8500',
      secondaryTertiaryLight: '#FEE7CC',
    },
    text: {
      125: '#1F2933',
      100: '#0E0D0B',
      90: '#030302',
      80: '#0A0A0A',
      60: '#858585',
      40: '#CBCBCB',
      20: '#EEEEEE',
      0: '#FFFFFF',
    },
    interface: {
      100: '#050505',
      80: '#0A0A0A',
      60: '#858585',
      40: '#CBCBCB',
      30: '#E6E6E6',
      20: '#F8F8F8',
      0: '#FFFFFF',
    },
    background: { primary: '#FFFFFF', secondary: '#F5F7FA', tertiary: '#00447E' },
    state: { success: '#00A379', warning: '#ffb74d', error: '#e57373' },
    tab: { active: '#0A0A0A', inactive: '#A6A6AA' },
    line: '#F8F8F8',
    lineDark: '#E6E6E6',
    gradient: ['#FFE569', '#FFAA04'],
    chat: { background: '#E6DEF8', line_date: '#F8F8F8' },
    kiosk: { paid: '#00A379', waitingPayment: '#FB8500', summary: '#0095FF' },
  },
};

/**
 * Leaves out `lineDark` and `kiosk`, so code that reads them must cope with undefined.
 */
export const darkTheme: Theme = {
  color: {
    primaryDefault: '#FAD200',
    primary: '#FAD200',
    primaryContrast: '#090909',
    primaryLight: '#E6DEF8',
    primaryDark: '#4876EF',
    secondary: '#F7BE65',
    secondaryLight: '#FDF2E0',
    secondaryTertiary: '#023047',
    secondaryTertiaryLight: '#CCD6DB',
    secondaryGreen: '#00A379',
    secondaryGreenLight: '#CCEBE3',
    secondaryYellow: '#FFE68C',
    accents: {
      primary: '#E32D27',
      primaryLight: '#F9D5D4',
      secondary: '#F7BE65',
      secondaryLight: '#CEEBFE',
      secondaryTertiary: '#FB8500',
      secondaryTertiaryLight: '#FEE7CC',
    },
    text: {
      125: '#1F2933',
      100: '#050505',
      90: '#030302',
      80: '#3A3A3A',
      60: '#A6A6AA',
      40: '#CBCBD4',
      20: '#F8F7FA',
      0: '#FFFFFF',
    },
    interface: {
      100: '#0E0D0B',
      80: '#3A3A3A',
      60: '#A6A6AA',
      40: '#CBCBD4',
      30: '#E7E7EE',
      20: '#F8F7FA',
      0: '#FFFFFF',
    },
    background: { primary: '#FFFFFF', secondary: '#F5F7FA', tertiary: '#00447E' },
    state: { success: '#81c784', warning: '#ffb74d', error: '#e57373' },
    tab: { active: '#FAD200', inactive: '#A6A6AA' },
    line: '#F8F7FA',
    gradient: ['#FFE569', '#FFAA04'],
    chat: { background: '#E6DEF8', line_date: '#93A5B3' },
  },
};

/**
 * Accepts any string, so an unknown name gives the light theme instead of failing. It returns the
 * same object each time, which lets `layOver` reuse a merged theme, as that compares the base by
 * identity.
 */
export const getTheme = (mode?: string) => (mode === ThemeMode.DARK ? darkTheme : lightTheme);
