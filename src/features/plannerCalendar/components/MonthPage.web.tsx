import type { MonthPageProps } from './monthPageProps';

/** In a browser, the keyboard too must not get into a neighbouring month: the focus would scroll there. */
export const MonthPage = ({ isShown, left, width, children }: MonthPageProps) => (
  <div
    data-testid="month"
    inert={!isShown}
    aria-hidden={!isShown}
    style={{
      position: 'absolute',
      top: 0,
      bottom: 0,
      left,
      width,
      display: 'flex',
      flexDirection: 'column',
      scrollSnapAlign: 'start',
      scrollSnapStop: 'always',
    }}
  >
    {children}
  </div>
);
