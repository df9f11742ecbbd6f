import i18n from '@/core/i18n/i18n';
import { askForText } from '@/core/ui/modals/askForText';

/** Asks for the name of a new category, or with `present` for another name. */
export const askCategoryName = (save: (title: string) => Promise<boolean>, present?: string) =>
  askForText(
    {
      title: i18n.t(
        present === undefined ? 'title_create_post_create_category' : 'title_create_post_edit_name_category',
      ),
      hint: i18n.t('hint_create_post_create_category'),
      text: present,
    },
    save,
  );
