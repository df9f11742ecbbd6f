import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { FieldError } from '@/core/ui/forms/FieldError';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeaderButtonSave } from '@/core/ui/headers/MyHeaderButtonSave';
import { MySvgUri } from '@/core/ui/images/MySvgUri';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { showError } from '@/core/utils/feedback';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { yupRequired } from '@/core/utils/formRules';
import { useMemoAvatarList } from '@/features/groupPages/hooks/useMemoAvatarList';
import { TitleInfo } from '../components/formKit';
import { HeaderedPage } from '../components/HeaderedPage';
import type { CategoryEntry } from '../functions/categoryEntries';
import { useCreateCategory, useUpdateCategory } from '../hooks/useFetchCategories';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** With `item`, that category is edited. */
    [ScreenConstant.CREATE_EVENT_CATEGORY_SCREEN]: { groupId?: string; item?: CategoryEntry };
  }
}

const EMPTY = { id: '', title: '', icon_url: '' };
const rules = { title: yupRequired('invalid_create_memo_name') };
const ICON = normalize(44);

function IconGrid({ chosen, onChoose }: { chosen: string; onChoose: (icon: string) => void }) {
  const { memoAvatars } = useMemoAvatarList();
  return (
    <View style={styles.grid}>
      {memoAvatars.map(({ icon, name }) => (
        <View key={icon} style={styles.cell}>
          <MyTouchableOpacity
            aria-pressed={icon === chosen}
            style={[styles.tile, icon === chosen && styles.chosen]}
            onPress={() => onChoose(icon)}
          >
            <MySvgUri uri={getPhotoUrl(icon)} width={ICON} height={ICON} />
            <MyTextXs autolink={false} numberOfLines={1}>
              {name}
            </MyTextXs>
          </MyTouchableOpacity>
        </View>
      ))}
    </View>
  );
}

export function CreatEventCategoryScreen() {
  const { t } = useTranslation();
  const { groupId = '', item } = useRouteParams(ScreenConstant.CREATE_EVENT_CATEGORY_SCREEN);
  const form = useCheckedForm(EMPTY, rules, item);
  const { createCategory } = useCreateCategory();
  const { updateCategory } = useUpdateCategory();

  const save = () =>
    void form.submit(async ({ id, title, icon_url }) => {
      if (!icon_url) return showError(t('invalid_select_icon_memo'));
      const isSaved = await (item
        ? updateCategory({ id, title, icon_url })
        : createCategory({ group_id: groupId, title, icon_url }));
      if (!item) myEmitter.emit(EmitEventConstant.REFRESH_CATEGORY);
      if (isSaved) goBack();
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
        <IconGrid chosen={form.values.icon_url} onChoose={form.change('icon_url')} />
      </MyKeyboardAvoidingView>
    </HeaderedPage>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: Spacing.sm },
  cell: { width: '25%', padding: Spacing.xxs },
  tile: {
    ...globalStyles.center,
    aspectRatio: 1,
    borderRadius: RadiusSizes.md,
    borderWidth: 1,
    borderColor: '#E6E6E6',
  },
  chosen: { borderWidth: 2, borderColor: '#8653F5' },
});
