/*
 * Shows one form for both making a memo and changing one; the groupId route parameter decides
 * which. With an id, the memo from useGroup fills the form and pullGroup supplies a fresh copy;
 * without one, the form starts from EMPTY. Both save buttons call save, which passes send to
 * form.submit, and send ends in createGroup or updateGroup.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { getUid } from '@/core/storage/signInKeys';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { FieldError } from '@/core/ui/forms/FieldError';
import { Divider, TitleInfo } from '@/core/ui/forms/formKit';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { SaveScreen } from '@/core/ui/layout/SaveScreen';
import { showError } from '@/core/utils/feedback';
import { yupRequired } from '@/core/utils/formRules';
import { GroupType } from '@/features/chat/constants/groupTypes';
import { pullGroup } from '@/features/chat/data/groups/fetchGroups';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { useCreateGroup } from '@/features/groups/hooks/useCreateGroup';
import { MemoIconGrid } from '../components/MemoIconGrid';
import { useGroupUpdate } from '../hooks/useGroupUpdate';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CREATE_MEMO_SCREEN]: {
      /** The memo to edit. */
      groupId?: string;
      /** With it the screen goes back after creating; without it the new memo opens. */
      onCreateSuccess?: () => unknown;
    };
  }
}

const EMPTY = { memoName: '', selected: '' };
/**
 * Undefined stays undefined, so a memo that hasn't loaded yet isn't passed off as one with empty
 * fields.
 */
const valuesOf = (memo?: { name?: string | null; avatar?: string | null }) =>
  memo && { memoName: memo.name, selected: memo.avatar };
const rules = { memoName: yupRequired('invalid_create_memo_name') };

/** Creates or edits a memo: a chat with a name and an icon, whose only member is the person. */
export function CreateMemoScreen() {
  const { groupId, onCreateSuccess } = useRouteParams(ScreenConstant.CREATE_MEMO_SCREEN);
  const { t } = useTranslation();
  const { createGroup } = useCreateGroup();
  const { updateGroup } = useGroupUpdate();
  const memo = useGroup(groupId);
  // Without a groupId this reads "memo undefined", a single key shared by all new memos; an edit
  // has a key of its own.
  const keptAs = `memo ${groupId}`;
  // A record and fetchNewest are given just for an edit, since a new memo has nothing stored to
  // start from.
  const form = useCheckedForm(
    EMPTY,
    rules,
    groupId
      ? { record: valuesOf(memo), fetchNewest: async () => valuesOf(await pullGroup(groupId)), keptAs }
      : { keptAs },
  );

  async function send({ memoName, selected }: typeof EMPTY) {
    // The rules cover the name alone, so a missing icon has to be caught here, before a request
    // goes out.
    if (!selected) return showError(t('invalid_select_icon_memo'));
    const record = { group_type: GroupType.MYSELF_FOLDER, name: memoName, members: [getUid() ?? ''], avatar: selected };
    // createGroup gets the same keptAs as the form, so both must go on using one key.
    if (!groupId) return createGroup({ ...record, keptAs }, false, false, onCreateSuccess);
    // The answer becomes a plain boolean, so a falsy result of updateGroup reaches form.submit as
    // false.
    return !!(await updateGroup({ ...record, group_id: groupId }));
  }
  const save = () => void form.submit(send);

  return (
    <SaveScreen hideLine title={t(groupId ? 'title_memo_edit_group' : 'title_memo_create')} onSave={save}>
      <MyKeyboardAvoidingView bottomComponent={<MySaveBottomButton onPress={save} />}>
        <TextInputView
          {...form.field('memoName')}
          isRequired
          isShowCount
          label={t('title_create_memo_name')}
          placeholder={t('hint_create_memo_name')}
          maxLength={128}
        />
        <FieldError text={form.errorOf('memoName')} />
        <Divider />
        <TitleInfo isRequired>{t('title_select_icon_memo')}</TitleInfo>
        <MemoIconGrid selected={form.values.selected} onSelect={form.change('selected')} />
      </MyKeyboardAvoidingView>
    </SaveScreen>
  );
}
