import { latest } from '@/core/utils/generation';
import { ModalName } from './modalNames';
import { openModal } from './modalRegistry';
import type { MyInputModalProps } from './MyInputModal';

type Question = Omit<MyInputModalProps, 'visible' | 'onConfirm'> & { title: string };

/** Asks for a text in a dialog. If `save` fails, the dialog opens again with what was typed. */
export function askForText(question: Question, save: (text: string) => Promise<boolean>) {
  const isSameUser = latest();
  const confirm = async (text: string) => {
    if (!(await save(text)) && isSameUser()) askForText({ ...question, text }, save);
  };
  openModal(ModalName.MY_INPUT_MODAL, { ...question, onConfirm: text => void confirm(text) });
}
