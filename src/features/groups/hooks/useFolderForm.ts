import { useRef } from 'react';
import i18n from '@/core/i18n/i18n';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { yupRequired } from '@/core/utils/formRules';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { isDeepEqual } from '@/core/utils/values';
import { isGreetingValid, type FolderValues } from '../functions/folderForm';

/** The folder's form. Newer `stored` values, such as those of the detail, refill the fields that haven't been changed. */
export function useFolderForm(stored: FolderValues) {
  const form = useCheckedForm(stored, {
    name: yupRequired('error_create_folder_name'),
    'greetings.*.text': (text, values) => isGreetingValid(text, values) || i18n.t('error_create_announcement_content'),
  });
  const filledFrom = useRef(stored);

  useWatchedEffect(() => {
    const before = filledFrom.current;
    filledFrom.current = stored;
    for (const field of Object.keys(stored) as (keyof FolderValues)[]) {
      const isUntouched = isDeepEqual(form.values[field], before[field]);
      if (isUntouched && !isDeepEqual(stored[field], before[field])) form.change(field)(stored[field]);
    }
  }, [JSON.stringify(stored)]);

  return form;
}
