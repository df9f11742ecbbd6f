/*
 * Lists the stored categories of one group and lets the user add, rename or delete them. The rows
 * come from the live query in `useFetchCategories`, which also fetches them when the screen opens.
 * Names are asked for in a dialog whose callback starts the create or rename request, and a
 * deletion has to be confirmed first. A failed fetch takes over the page only when there are no
 * rows to show.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import Plus from 'lucide-react-native/icons/plus';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { CategoryModel } from '@/core/storage/tables/posts';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { InputHeight, LineSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showAlertDialog } from '@/core/utils/feedback';
import { HeaderedPage } from '../components/HeaderedPage';
import { askCategoryName } from '../data/askCategoryName';
import { renameCategory } from '../data/categories';
import { isGeneral } from '../functions/categoryEntries';
import { useCreateCategory, useDeleteCategory, useFetchCategories } from '../hooks/useFetchCategories';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CATEGORIES_LIST_SCREEN]: { groupId?: string; groupIds?: readonly string[] };
  }
}

/**
 * Also the width of the column that holds the delete button.
 */
const ICON = normalize(22);

function CategoryRow({ category }: { category: CategoryModel }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { deleteCategory } = useDeleteCategory();
  const { id } = category;

  // The request is made only from the confirm button; the cancel button carries no action.
  const askToDelete = () =>
    showAlertDialog({
      title: t('title_post_list_delete_category'),
      markup: t('title_post_list_delete_category_des'),
      buttons: [
        { text: t('btn_app_cancel'), style: 'cancel' },
        { text: t('btn_app_confirm'), onPress: () => void deleteCategory({ id }) },
      ],
    });

  // The last column keeps its width even where `isGeneral` leaves out the delete button, so the
  // boxes and edit icons line up across the rows. The box takes the remaining width, and a long
  // title is cut to one line.
  return (
    <View style={styles.row}>
      <View style={[styles.box, { borderColor: color.interface[30] }]}>
        <MyTextSm autolink={false} numberOfLines={1}>
          {category.title}
        </MyTextSm>
      </View>
      <MyIconButton
        aria-label={`${t('btn_app_edit')}: ${category.title}`}
        icon={<Pencil size={ICON} color={color.interface[60]} />}
        onPress={() => askCategoryName(title => renameCategory(category, title), category.title ?? '')}
      />
      <View style={{ width: ICON }}>
        {!isGeneral(category) && (
          <MyIconButton
            aria-label={`${t('btn_app_delete')}: ${category.title}`}
            icon={<Trash2 size={ICON} color={color.interface[60]} />}
            onPress={askToDelete}
          />
        )}
      </View>
    </View>
  );
}

export function CategoriesListScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.CATEGORIES_LIST_SCREEN);
  // `||` lets an empty `groupId` fall through as well: '' with `groupIds` ['a', 'b'] gives 'a', so
  // only the first of several groups is shown and added to. With neither, the result is '', for
  // which the hook reads and fetches nothing.
  const groupId = params.groupId || params.groupIds?.[0] || '';
  // The stored rows are used here rather than the shaped entries, because renaming needs the
  // category's own record.
  const { originCategories, fetchCategories, hasFailed } = useFetchCategories(groupId);
  const { createCategory } = useCreateCategory();
  return (
    <HeaderedPage
      title={t('title_category_title')}
      buttons={
        <MyIconButton
          aria-label={t('title_post_category_add')}
          icon={<Plus size={normalize(24)} color={color.text[100]} />}
          onPress={() => askCategoryName(title => createCategory({ group_id: groupId, title }))}
        />
      }
    >
      {hasFailed && originCategories.length === 0 ? (
        <FailedRequest onRetry={() => void fetchCategories()} />
      ) : (
        <ScrollView contentContainerStyle={styles.list}>
          {originCategories.map(category => (
            <CategoryRow key={category.id} category={category} />
          ))}
        </ScrollView>
      )}
    </HeaderedPage>
  );
}

const styles = StyleSheet.create({
  list: { gap: Spacing.sm, padding: Spacing.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xl },
  box: {
    flex: 1,
    height: InputHeight,
    justifyContent: 'center',
    paddingHorizontal: Spacing.xsm,
    borderWidth: LineSizes.xs,
    borderRadius: normalize(6),
  },
});
