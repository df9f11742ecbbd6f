import { Fragment, type ReactElement, type ReactNode } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';

function InOneLanguage({ children }: { children: ReactNode }) {
  const { language } = useTranslation();
  return <Fragment key={language}>{children}</Fragment>;
}

interface Layout {
  children: ReactElement;
}

/**
 * A layout for screens. Dates and numbers follow the language, too, but the compiler can't see that and keeps what it has
 * drawn. So a change of language draws the screen anew. Navigators call a layout as a function, which may not use hooks.
 */
export const inOneLanguage = ({ children }: Layout) => <InOneLanguage>{children}</InOneLanguage>;

/** A layout for the screen that stays through a change of language. */
export const inAnyLanguage = ({ children }: Layout) => children;
