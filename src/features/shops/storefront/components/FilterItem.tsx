/*
 * Draws one row of a search filter as a checkbox whose label depends on the row's type: stars, an
 * empty space, or a title that has a hint about the hours if the row is a time area. FilterItem
 * hands all its props to Label, which passes them on to timeHint. The row keeps no state: the
 * parent supplies isSelected and hears of a click through setSelected.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Translate } from '@/core/i18n/i18n';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { StarRating } from '@/core/ui/controls/StarRating';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { FilterTimeType, FilterType } from '../constants/filterSearch';

export interface FilterItemProps {
  type?: FilterType;
  isSelected?: boolean;
  title?: string;
  /**
   * The rating that the stars show, 0 if missing. It also serves as the accessible label of such a
   * row, since stars have no text.
   */
  numberOfFavorite?: number;
  fromTime?: string;
  toTime?: string;
  timeType?: FilterTimeType;
  setSelected?: (isSelected: boolean) => void;
  leftIcon?: ReactNode;
}

/**
 * A night range counts as open-ended even if it has an end: 18:00 to 23:00 of type night shows
 * only the "onwards" text with 18:00. The same goes for a range without toTime. Another range,
 * such as 09:00 to 12:00, joins the "from" and "to" texts.
 */
function timeHint({ fromTime = '', toTime, timeType }: FilterItemProps, t: Translate) {
  if (!toTime || timeType === FilterTimeType.night) return t('title_advanced_search_onwards').format(fromTime);
  return `${t('title_advanced_search_time_from').format(fromTime)} ${t('title_advanced_search_time_to').format(toTime)}`;
}

function Label(props: FilterItemProps) {
  const { t } = useTranslation();
  const { type, title, numberOfFavorite = 0 } = props;
  // The stars are disabled because they only display the rating; choosing is left to the checkbox.
  if (type === FilterType.numberOfFavorite) {
    return <StarRating isDisable rating={numberOfFavorite} starSize={normalize(16)} style={styles.stars} />;
  }
  // The view is empty but still has the label's flex, so it fills the same room in the row as a
  // title would.
  if (type === FilterType.distance) return <View style={styles.label} />;
  return (
    <View style={styles.label}>
      <MyTextSm autolink={false} numberOfLines={2}>
        {title}
      </MyTextSm>
      {type === FilterType.timeArea && <MyTextXsGray>{timeHint(props, t)}</MyTextXsGray>}
    </View>
  );
}

/** A row of a filter, with a box to tick. */
export const FilterItem = (props: FilterItemProps) => (
  <MyCheckbox
    type={TypeCheckBox.RECT}
    isChecked={props.isSelected}
    onClick={props.setSelected}
    leftIcon={props.leftIcon}
    leftComponent={<Label {...props} />}
    aria-label={props.type === FilterType.numberOfFavorite ? String(props.numberOfFavorite ?? 0) : undefined}
    style={styles.row}
  />
);

const styles = StyleSheet.create({
  row: { minHeight: normalize(48), paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  label: { flex: 1 },
  stars: { flex: 1, alignSelf: 'center' },
});
