import { useEffect } from 'react';
import type { ComponentType } from 'react';
import { useStore } from 'zustand';
import { openModals, removeModal, type OpenModal } from '@/core/utils/feedback';
import { coreModals } from './coreModals';
import { modalList, registerModals } from './modalRegistry';

registerModals(coreModals);

const FADE_TIME = 300;

function MountedModal({ id, name, props, visible }: OpenModal) {
  useEffect(() => {
    if (visible) return undefined;
    const fadedOut = setTimeout(() => removeModal(id), FADE_TIME);
    return () => clearTimeout(fadedOut);
  }, [id, visible]);
  const Modal = modalList[name] as ComponentType<{ visible: boolean }> | undefined;
  return Modal && <Modal {...props} visible={visible} />;
}

/** Draws the modals that code has opened by name, above everything else. Stands inside the navigation container. */
export const ModalHost = () => useStore(openModals).map(modal => <MountedModal key={modal.id} {...modal} />);
