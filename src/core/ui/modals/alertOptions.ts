import type { ReactNode } from 'react';
import type { MarkupText } from '@/core/i18n/format';
import type { TwoButtonAtBottomType } from '../buttons/buttonTypes';
import type { TextPiece } from '../text/markupRules';

export const MyAlertType = { DEFAULT: 'default', CANCEL: 'cancel', DESTRUCTIVE: 'destructive' } as const;
export type MyAlertType = (typeof MyAlertType)[keyof typeof MyAlertType];

export const MyAlertIconType = { SUCCESS: 'SUCCESS', WARNING: 'WARNING' } as const;
export type MyAlertIconType = (typeof MyAlertIconType)[keyof typeof MyAlertIconType];

export interface AlertButton {
  text: string;
  style?: MyAlertType;
  onPress?: () => void;
  onLongPress?: () => void;
}

export interface AlertOptions {
  title?: string;
  message?: string;
  /** A message of ours with inline markup, in place of `message`. */
  markup?: MarkupText;
  /** Absent: one OK button that closes. Empty: none. */
  buttons?: AlertButton[];
  icon?: ReactNode;
  iconType?: MyAlertIconType;
  options?: { autoHide?: boolean; delayTimeHide?: number; cancelable?: boolean };
  renderContent?: ReactNode;
  /** What a screen reader says of `renderContent` or `markup` when the alert opens. */
  label?: string;
  renderTitle?: () => ReactNode;
  buttonType?: TwoButtonAtBottomType;
  isLargeButton?: boolean;
  /** The business whose colours the main button takes. */
  businessId?: string | number;
  /** Stays when the screen changes, since what opens a screen may have caused the alert. */
  outlivesScreen?: boolean;
  /** Runs when the alert closes itself, not when it is closed from outside. */
  onCloseCallback?: () => void;
  onHighlightPress?: (address: string, piece: TextPiece) => void;
  colorMessageHighlight?: string;
}
