import { useEffect } from 'react';
import type { ComponentType } from 'react';
import { useStore } from 'zustand';
import { openModals, removeModal, type OpenModal } from '@/core/utils/feedback';
import { ModalBoundary } from '../errors/ModalBoundary';
import { registerLazyModals } from '../lazy/lazyComponents';
import { coreModals } from './coreModals';
import { ModalName } from './modalNames';
import { modalList, registerModals } from './modalRegistry';
import { MyAlert } from './MyAlert';
import { OwnModal } from './typedText';

// The alert reports errors, so it must open even when no code can be downloaded.
registerModals({ [ModalName.ALERT]: MyAlert });
registerLazyModals(coreModals);

const FADE_TIME = 300;

function MountedModal({ id, name, props, visible, isTyped }: OpenModal) {
  useEffect(() => {
    if (visible) return undefined;
    const fadedOut = setTimeout(() => removeModal(id), FADE_TIME);
    return () => clearTimeout(fadedOut);
  }, [id, visible]);
  const Modal = modalList[name] as ComponentType<{ visible: boolean }> | undefined;
  return (
    <ModalBoundary where={name} visible={visible} onClose={() => removeModal(id)}>
      <OwnModal value={{ id, isTyped }}>{Modal && <Modal {...props} visible={visible} />}</OwnModal>
    </ModalBoundary>
  );
}

/** Renders the modals opened by name, above everything else. Must be inside the navigation container. */
export const ModalHost = () =>
  useStore(openModals).map(modal => !modal.isWaiting && <MountedModal key={modal.id} {...modal} />);
