/*
 * Loads a group's categories and shows them either as filter chips or as a form field that opens a
 * sheet. `PostCategory` does the fetching for both and repeats it on a `REFRESH_CATEGORY` event.
 * The selection belongs to the caller: `Chips` and `Chooser` compare `selected` with the entries
 * and report through `onSelected`. Both also call `onSelected` by themselves, from an effect, when
 * the selected category has disappeared, so the caller must expect calls that no press has caused.
 */
import Plus from 'lucide-react-native/icons/plus';
import { useEffect, useEffectEvent, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { chooseFromSheet } from '@/core/ui/modals/chooseFromSheet';
import { MySettingTwoLines } from '@/core/ui/rows/MySettingTwoLines';
import { LineSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { ADD_CATEGORY } from '@/features/chat/constants/postCategories';
import { useAdmin } from '@/features/chat/hooks/useMembers';
import { isGeneral, type CategoryEntry } from '../functions/categoryEntries';
import { useFetchCategories } from '../hooks/useFetchCategories';

interface PostCategoryProps {
  groupId?: string;
  /** For a post that goes to several groups: the categories are those of the first. */
  groupIds?: readonly string[];
  /**
   * The id of a category. `onSelected` hands over a whole entry, of which the caller passes the id
   * back here.
   */
  selected?: string;
  onSelected: (entry: CategoryEntry) => void;
  /** The editor's chooser in place of the chips. */
  isCreate?: boolean;
  /**
   * Matters only to a group's owner, as nobody else is offered the entry for adding a category.
   */
  needHideAdd?: boolean;
  /** Fetches without the loading overlay, which would close the keyboard. */
  isQuiet?: boolean;
}

interface ListProps extends Pick<PostCategoryProps, 'selected' | 'onSelected'> {
  entries: readonly CategoryEntry[];
}

function Chips({ entries, selected, onSelected }: ListProps) {
  const { color } = useTheme();
  // Undefined while there are no entries yet, hence the check in `selectFirst`. `isGone` also asks
  // for a general entry, so a list that is still empty doesn't reset the selection.
  const [first] = entries;
  // The selected category has been deleted: no chip would be marked, and the feed would look empty.
  const isGone = entries.some(isGeneral) && !!selected && !entries.some(({ id }) => id === selected);
  const selectFirst = useEffectEvent(() => first && onSelected(first));
  // Depends on the flag alone, so the fallback is selected once when the category goes missing and
  // not again on each render. The effect event still sees the newest `first` and `onSelected`.
  useEffect(() => {
    if (isGone) selectFirst();
  }, [isGone]);
  const marked = { borderColor: color.primary, backgroundColor: color.primaryLight };
  const plain = { borderColor: color.interface[30], backgroundColor: color.background.primary };
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="always"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.chips}
    >
      {entries.map(entry => (
        <MyTouchableOpacity
          key={entry.id}
          aria-pressed={entry.id === ADD_CATEGORY ? undefined : entry.id === selected}
          style={[styles.chip, entry.id === selected ? marked : plain]}
          onPress={() => onSelected(entry)}
        >
          {entry.id === ADD_CATEGORY && <Plus size={normalize(16)} color="#FF1294" />}
          <MyTextSm autolink={false} numberOfLines={1}>
            {entry.title}
          </MyTextSm>
        </MyTouchableOpacity>
      ))}
    </ScrollView>
  );
}

function Chooser({ entries, selected, onSelected }: ListProps) {
  const { t } = useTranslation();
  const general = entries.find(isGeneral);
  // Undefined while the selected category isn't among the entries. The field then shows its
  // placeholder.
  const shown = entries.find(({ id }) => id === selected);
  // Remembers which category was last found among the entries. It is a ref because changing it
  // must not cause another render.
  const lastShownId = useRef<string>(undefined);
  const replaceDeleted = useEffectEvent(() => {
    // An edited post's category may just not be stored yet, so only one that was shown before counts as deleted.
    const isDeleted = !shown && lastShownId.current === selected;
    // Has to come after `isDeleted` is worked out, which needs the previous value. Say "a" was
    // shown and then leaves the entries: the ref still holds "a", equal to `selected`, so the
    // general category takes over. If "a" had never been found, the ref would not match and the
    // selection would stay.
    lastShownId.current = shown?.id;
    if (general && (!selected || isDeleted)) onSelected(general);
  });
  // `general?.id` is listed so that a new post without a category gets the general one as soon as
  // the entries arrive, not only on mounting.
  useEffect(() => replaceDeleted(), [general?.id, selected, shown?.id]);

  // Each row of the sheet carries its own category entry along, so `onSelected` gets the complete
  // entry and needs no second lookup. If nothing was chosen, the selection stays as it is.
  const choose = () =>
    chooseFromSheet({
      title: t('title_create_post_category_type'),
      entries: entries.map(entry => ({ id: entry.id, name: entry.title ?? '', entry })),
      current: selected,
      onApply: chosen => chosen && onSelected(chosen.entry),
    });
  return (
    <MySettingTwoLines
      isRequired
      label={t('title_create_post_category_list')}
      placeholder={t('title_create_post_category_type')}
      rotate={90}
      value={shown?.title}
      onPress={choose}
    />
  );
}

/** A group's categories: as chips that filter its posts, or as the editor's field. */
export function PostCategory({ groupId, groupIds, isCreate, needHideAdd, isQuiet, ...props }: PostCategoryProps) {
  const { isOwner } = useAdmin(groupId);
  // `||` lets an empty `groupId` fall through to the first of `groupIds`. The ownership above is
  // asked for `groupId` only.
  const shownGroup = groupId || groupIds?.[0];
  const { categories, originCategories, fetchCategories } = useFetchCategories(shownGroup, {
    generalOnly: isCreate,
    generalOnlyAfterAll: !!groupIds?.length,
    withAdd: isOwner && !needHideAdd,
    isQuiet,
  });
  useEmitter(EmitEventConstant.REFRESH_CATEGORY, () => void fetchCategories());
  return isCreate ? <Chooser {...props} entries={originCategories} /> : <Chips {...props} entries={categories} />;
}

const styles = StyleSheet.create({
  chips: { gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    height: normalize(34),
    maxWidth: normalize(220),
    paddingHorizontal: Spacing.smd,
    borderWidth: LineSizes.xs,
    borderRadius: normalize(17),
  },
});
