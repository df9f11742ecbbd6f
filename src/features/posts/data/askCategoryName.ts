import i18n from '@/core/i18n/i18n';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { latest } from '@/core/utils/generation';

/**
 * Asks for the name of a new category, or with `present` for another name. If `save` fails, the dialog opens again with
 * what was typed.
 */
export function askCategoryName(save: (title: string) => Promise<boolean>, present?: string, typed = present) {
  const isNew = present === undefined;
  const isSameUser = latest();
  const confirm = async (title: string) => {
    if (!(await save(title)) && isSameUser()) askCategoryName(save, present, title);
  };
  openModal(ModalName.MY_INPUT_MODAL, {
    title: i18n.t(isNew ? 'title_create_post_create_category' : 'title_create_post_edit_name_category'),
    hint: i18n.t('hint_create_post_create_category'),
    text: typed,
    onConfirm: title => void confirm(title),
  });
}
