import type { ComponentType, ReactNode } from 'react';

/** Android detaches covered screens and moves the focus by itself. */
export const ScreenFocus = ({ children }: { children: ReactNode }) => children;

export const FocusTitleOnMount = () => null;

export const FocusFirstOnMount = () => null;

export const ModalFocus: ComponentType<{ isOpen: boolean }> = () => null;
