import { Fragment, type ReactElement, type ReactNode } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenFrame } from '@/core/ui/layout/ScreenFrame';

function InOneLanguage({ children }: { children: ReactNode }) {
  const { language } = useTranslation();
  return <Fragment key={language}>{children}</Fragment>;
}

interface Layout {
  children: ReactElement;
}

/**
 * A screen layout that remounts the screen when the language changes. Dates and numbers depend on the language too, but
 * the React Compiler can't see that and would keep the memoised output. Navigators call a layout as a plain function,
 * so it can't use hooks.
 */
export const inOneLanguage = ({ children }: Layout) => (
  <ScreenFrame>
    <InOneLanguage>{children}</InOneLanguage>
  </ScreenFrame>
);

/** A layout for screens that stay mounted when the language changes. */
export const inAnyLanguage = ({ children }: Layout) => <ScreenFrame>{children}</ScreenFrame>;
