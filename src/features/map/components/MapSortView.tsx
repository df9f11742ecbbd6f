/*
 * Shows the current sort as a chip and opens a sheet of radio choices when pressed. The choice
 * isn't kept here: it goes out through `onSorted`, and the chip changes only when the parent
 * passes a new `sort`.
 */
import ArrowUpDown from 'lucide-react-native/icons/arrow-up-down';
import type { StyleProp, ViewStyle } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { chipFrame } from '@/core/ui/buttons/chipFrame';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { openActionSheet } from '@/core/ui/modals/modalRegistry';
import { MyModalType } from '@/core/ui/modals/sheetSelection';
import { normalize } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { MapPostSortType } from '../constants/posts';

interface MapSortProps {
  /**
   * If left out, `CREATED_AT` is both the name on the chip and the choice marked in the sheet.
   */
  sort?: MapPostSortType;
  onSorted?: (sort: MapPostSortType) => void;
  /**
   * Applied last, so it can override the chip's frame and colours.
   */
  style?: StyleProp<ViewStyle>;
}

/**
 * The `Record` type makes a new sort type without a name a compile error.
 */
const names: Record<MapPostSortType, TextKey> = {
  [MapPostSortType.CREATED_AT]: 'title_album_news_filter_near',
  [MapPostSortType.LIKE]: 'title_album_news_filter_like_most',
};

/** Shows by what posts are sorted, and lets the person choose. */
export function MapSortView({ sort = MapPostSortType.CREATED_AT, onSorted, style }: MapSortProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Built from the sort types themselves, so a new one appears in the sheet without a change here.
  const choices = Object.values(MapPostSortType).map(id => ({ id, name: t(names[id]) }));
  const open = () =>
    openActionSheet({
      type: MyModalType.RADIO,
      title: t('title_album_news_sort'),
      buttonName: t('btn_modal_apply'),
      datas: choices,
      itemsSelected: choices.filter(({ id }) => id === sort),
      // Without a choice nothing is reported. A choice equal to the current `sort` is reported
      // like any other.
      onPress: choice => choice && onSorted?.(choice.id),
    });
  // The spoken label puts the sheet's title before the name, as the name alone doesn't say that it
  // is about sorting.
  return (
    <MyTouchableOpacity
      aria-label={`${t('title_album_news_sort')}: ${t(names[sort])}`}
      style={[chipFrame, { borderColor: color.interface[30], backgroundColor: color.background.primary }, style]}
      onPress={open}
    >
      <ArrowUpDown size={normalize(14)} color={color.text[80]} />
      <MyTextMediumXs numberOfLines={1}>{t(names[sort])}</MyTextMediumXs>
    </MyTouchableOpacity>
  );
}
