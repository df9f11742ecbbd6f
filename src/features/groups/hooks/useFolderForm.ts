import { useEffect, useEffectEvent } from 'react';
import i18n from '@/core/i18n/i18n';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { yupRequired } from '@/core/utils/formRules';
import { fetchFolderValues } from '../data/folderActions';
import { emptyFolder, isGreetingValid, type FolderValues } from '../functions/folderForm';

const EMPTY: FolderValues = { ...emptyFolder, members: undefined };

/** The form of a new folder, or of the one with this id. It follows newer `known` values, such as those of the detail. */
export function useFolderForm(known: FolderValues, folderId: string | undefined, keptAs: string) {
  const form = useCheckedForm(
    EMPTY,
    {
      name: yupRequired('error_create_folder_name'),
      'greetings.*.text': (text, values) =>
        isGreetingValid(text, values) || i18n.t('error_create_announcement_content'),
    },
    folderId
      ? { record: known, fetchNewest: () => fetchFolderValues(folderId, known.country), keptAs }
      : { start: known, keptAs },
  );
  const content = JSON.stringify(known);
  const follow = useEffectEvent(() => void form.follow(known));
  useEffect(() => follow(), [content]);
  return form;
}
