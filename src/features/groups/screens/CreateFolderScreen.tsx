import CirclePlus from 'lucide-react-native/icons/circle-plus';
import { StyleSheet, View } from 'react-native';
import { getCountryCode } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { getUid } from '@/core/storage/signInKeys';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useFieldList } from '@/core/ui/forms/useFieldList';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { MySection } from '@/core/ui/rows/MySection';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useGroupFolder } from '@/features/chat/hooks/useGroupFolders';
import { useFriendList } from '@/features/friends/hooks/useFriendList';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { ConsultantListItemTypeComponent } from '../components/ConsultantListItemTypeComponent';
import { PictureButton } from '../components/PictureButton';
import { WorkingTimeFields } from '../components/WorkingTimeFields';
import { CreateFolderScreenType } from '../constants/folders';
import { folderRequest, folderValues, withChosenFriends, type FolderValues } from '../functions/folderForm';
import type { WorkingTimeValues } from '../functions/workingTimeSettings';
import { useCreateGroupFolder, useUpdateGroupFolder } from '../hooks/useFolderActions';
import { useFolderForm } from '../hooks/useFolderForm';
import { useFolderMembers } from '../hooks/useFolderMembers';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CREATE_FOLDER]: {
      /** The folder to edit. */
      groupId?: string;
      screenType?: CreateFolderScreenType;
      /** Gets the folder's id on saving; nothing if a new one couldn't be created. */
      callback?: (folderId?: string) => void;
    };
  }
}

type Form = ReturnType<typeof useFolderForm>;

function AddRow({ title, onPress }: { title: string; onPress: () => void }) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity onPress={onPress} style={styles.addRow}>
      <CirclePlus size={normalize(22)} color={color.primary} />
      <MyTextMediumSm style={{ color: color.primary }}>{title}</MyTextMediumSm>
    </MyTouchableOpacity>
  );
}

function Greetings({ form }: { form: Form }) {
  const { t } = useTranslation();
  const greetings = useFieldList(form, 'greetings');
  return (
    <>
      <MySection primaryText={t('title_create_folder_greeting')} />
      <AddRow title={t('title_create_folder_add_greeting')} onPress={() => greetings.append({ text: '' })} />
      {greetings.keys.map((key, index) => (
        <View key={key}>
          <TextInputView
            {...form.field(`greetings.${index}.text`)}
            label={t('title_create_folder_advice')}
            placeholder={t('hint_create_folder_advice_desc')}
            maxLength={200}
            multiline
            isShowCount
            isShowDelete
            isShowClearAll={false}
            onDelete={() => greetings.remove(index)}
            textInputStyle={styles.greeting}
          />
          <FieldError text={form.errorOf(`greetings.${index}.text`)} />
        </View>
      ))}
    </>
  );
}

function Consultants({ form, folderId, canAdd }: { form: Form; folderId?: string; canAdd: boolean }) {
  const { t } = useTranslation();
  const friendIds = useFriendList(false).friends.map(({ id }) => id);
  const { members } = form.values;
  const setMembers = form.change('members');

  const choose = (known: readonly string[]) =>
    navigate(ScreenConstant.ADD_CONSULTANT, {
      initMembersData: [...known],
      callback: (chosen: string[]) => {
        const ownId = folderId && getUid();
        setMembers(withChosenFriends(ownId ? [ownId, ...known] : known, friendIds, chosen));
      },
    });

  return (
    <View style={styles.consultants}>
      <MySection primaryText={t('title_create_folder_consultant_list')} />
      {/* Choosing before the members are known would replace them all. */}
      {canAdd && members && <AddRow title={t('title_create_folder_add_consultant')} onPress={() => choose(members)} />}
      {members?.map(memberId => (
        <ConsultantListItemTypeComponent
          key={memberId}
          memberId={memberId}
          groupId={folderId}
          isShowDelete
          onDeleteItem={() => setMembers(members.filter(id => id !== memberId))}
        />
      ))}
    </View>
  );
}

/** The settings of a customer-service folder: picture, name, working time, greetings and consultants. */
export function CreateFolderScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { groupId, screenType, callback } = useRouteParams(ScreenConstant.CREATE_FOLDER);
  const folderId = screenType === CreateFolderScreenType.EDIT ? groupId : undefined;
  const folder = useGroupFolder(folderId, true);
  const memberIds = useFolderMembers(folderId)?.map(({ member_id }) => member_id);
  const { profile } = useProfile();
  const ownCountry = getCountryCode(profile?.country);
  const keptAs = `folder ${folderId ?? ''}`;
  const form = useFolderForm(folderValues(folder, folderId ? memberIds : [], ownCountry), folderId, keptAs);
  const [picture] = form.values.avatarLocal;
  const { createFolder } = useCreateGroupFolder();
  const { updateFolder } = useUpdateGroupFolder();

  async function save(values: FolderValues) {
    const request = { ...folderRequest(values), avatarLocal: values.avatarLocal };
    if (!folderId) {
      const created = await createFolder(request, keptAs);
      callback?.(created?.id);
      return !!created;
    }
    const saving = updateFolder({ ...request, group_id: folderId });
    callback?.(folderId);
    return !!(await saving);
  }
  const submit = () => void form.submit(save);

  function changeHours(change: Partial<WorkingTimeValues>) {
    for (const field of Object.keys(change) as (keyof WorkingTimeValues)[]) form.change(field)(change[field]);
  }

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        hideLine
        title={t(folderId ? 'title_folder_update' : 'title_folder_create')}
        rightLabel={t('btn_app_save')}
        rightCustomComponent={<MyHeaderButtonSave />}
        onRightPress={submit}
      />
      <MyKeyboardAwareScrollView>
        <View style={styles.picture}>
          <PictureButton
            size={normalize(80)}
            picked={picture}
            stored={folder?.avatar}
            onPicked={picked => form.change('avatarLocal')(picked ? [picked] : [])}
          />
        </View>
        <TextInputView
          {...form.field('name')}
          placeholder={t('hint_create_folder_name')}
          maxLength={30}
          isRequired
          isShowCount
        />
        <FieldError text={form.errorOf('name')} />
        <MyDivider isDark style={styles.divider} />
        <WorkingTimeFields hidesDays values={form.values} onChange={changeHours} />
        <MyDivider isDark />
        <Greetings form={form} />
        <Consultants form={form} folderId={folderId} canAdd={!folderId || !!folder?.can_update_member} />
      </MyKeyboardAwareScrollView>
      <MySaveBottomButton onPress={submit} />
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  picture: { alignItems: 'center', marginTop: Spacing.xs },
  divider: { marginTop: Spacing.md },
  addRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
  greeting: { height: normalize(72) },
  consultants: { marginTop: Spacing.sm, marginBottom: Spacing.md },
});
