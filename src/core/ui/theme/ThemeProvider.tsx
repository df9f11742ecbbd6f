/*
 * Looks up one theme by its mode and shares it through a React context, which gives the light
 * theme outside any provider.
 */
import { createContext, use } from 'react';
import type { ReactNode } from 'react';
import { getTheme, lightTheme, ThemeMode } from './theme';

const ThemeContext = createContext(lightTheme);

/** Provides the theme for `mode`. */
export function ThemeProvider({ mode = ThemeMode.LIGHT, children }: { mode?: ThemeMode; children: ReactNode }) {
  const theme = getTheme(mode);
  return <ThemeContext value={theme}>{children}</ThemeContext>;
}

export const useTheme = () => use(ThemeContext);
