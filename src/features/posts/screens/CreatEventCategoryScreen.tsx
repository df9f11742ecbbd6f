/*
 * Shows a form for a category's title and icon, which creates a category or, when one is passed in
 * the route, edits it. The checked form holds the values and validates the title, and both save
 * buttons go through the same `save`. That function checks the icon itself, picks the request and
 * returns its result to the form.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { FieldError } from '@/core/ui/forms/FieldError';
import { TitleInfo } from '@/core/ui/forms/formKit';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showError } from '@/core/utils/feedback';
import { yupRequired } from '@/core/utils/formRules';
import { MemoIconGrid } from '@/features/groupPages/components/MemoIconGrid';
import { HeaderedPage } from '../components/HeaderedPage';
import { fetchCategory } from '../data/categories';
import type { CategoryEntry } from '../functions/categoryEntries';
import { useCreateCategory, useUpdateCategory } from '../hooks/useFetchCategories';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** With `item`, that category is edited. */
    [ScreenConstant.CREATE_EVENT_CATEGORY_SCREEN]: { groupId?: string; item?: CategoryEntry };
  }
}

/**
 * The values a new category starts from. The empty `id` is never sent, since creating passes on
 * only the title and the icon.
 */
const EMPTY = { id: '', title: '', icon_url: '' };
const rules = { title: yupRequired('invalid_create_memo_name') };
export function CreatEventCategoryScreen() {
  const { t } = useTranslation();
  const { groupId = '', item } = useRouteParams(ScreenConstant.CREATE_EVENT_CATEGORY_SCREEN);
  // Names the form so that separate pieces of work stay apart: editing the category 'c1' gives
  // `category c1`, and a new one in the group 'g1' gives `category in g1`.
  const keptAs = `category ${item?.id ?? `in ${groupId}`}`;
  const form = useCheckedForm(
    EMPTY,
    rules,
    item ? { record: item, fetchNewest: () => fetchCategory(item.id), keptAs } : { keptAs },
  );
  const { createCategory } = useCreateCategory();
  const { updateCategory } = useUpdateCategory();

  const save = () =>
    void form.submit(async ({ id, title, icon_url }) => {
      // The icon has no entry in `rules`, so it is checked here, before any request is made.
      if (!icon_url) return showError(t('invalid_select_icon_memo'));
      const isSaved = await (item
        ? updateCategory({ id, title, icon_url })
        : createCategory({ group_id: groupId, title, icon_url }, keptAs));
      // Sent only for a new category, and only once the create call has answered.
      if (!item) myEmitter.emit(EmitEventConstant.REFRESH_CATEGORY);
      return isSaved;
    });

  return (
    <HeaderedPage
      title={t(item ? 'title_memo_edit_group' : 'title_post_create_category')}
      buttons={<MyIconButton aria-label={t('btn_app_save')} icon={<MyHeaderButtonSave />} onPress={save} />}
    >
      <MyKeyboardAvoidingView bottomComponent={<MySaveBottomButton onPress={save} />}>
        <TextInputView
          {...form.field('title')}
          isRequired
          isShowCount
          label={t('title_create_extend_message_title')}
          placeholder={t('hint_create_folder_name')}
          maxLength={60}
        />
        <FieldError text={form.errorOf('title')} />
        <TitleInfo isRequired>{t('title_select_icon_memo')}</TitleInfo>
        <MemoIconGrid selected={form.values.icon_url} onSelect={form.change('icon_url')} />
      </MyKeyboardAvoidingView>
    </HeaderedPage>
  );
}
