import type { ReactNode } from 'react';
import i18n from '@/core/i18n/i18n';
import { showError } from '@/core/utils/feedback';
import { ErrorBoundary } from './ErrorBoundary';

interface ModalBoundaryProps {
  where: string;
  /** A modal that is opened again gets another try. */
  visible: boolean;
  onClose: () => void;
  children: ReactNode;
}

/** A modal that fails to render closes with a toast, and the screen below it stays usable. */
export function ModalBoundary({ where, visible, onClose, children }: ModalBoundaryProps) {
  const close = () => {
    if (!visible) return;
    showError(i18n.t('msg_something_wrong'));
    onClose();
  };
  return (
    <ErrorBoundary where={where} resetKey={visible} onError={close}>
      {children}
    </ErrorBoundary>
  );
}
