import type { ReactNode } from 'react';

export interface MonthPageProps {
  isShown: boolean;
  left: number;
  width: number;
  children: ReactNode;
}
