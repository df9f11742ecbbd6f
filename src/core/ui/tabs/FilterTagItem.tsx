/*
 * Draws the default look of a tab: a padded row around a one-line label. `DefaultTab` hands the
 * same state to both styled parts, and each reads only what it needs: the wrapper its padding and
 * underline, the label its colour.
 */
import { View } from 'react-native';
import type { StyleProp, TextStyle, ViewProps, ViewStyle } from 'react-native';
import { styled } from '../layout/styled';
import { FontSizes, normalize, Spacing } from '../sizes';
import type { MyTextProps } from '../text/MyText';
import { MyTextMedium } from '../text/textVariants';

interface Look {
  isSelected?: boolean;
  isLarger?: boolean;
  /**
   * Suppresses the border of the selected tab, because `MyTabView` can draw a sliding underline
   * for tabs of one width.
   */
  isFixed?: boolean;
}

export const FilterTagItemWrapper = styled<ViewProps, ViewStyle, Look>(
  View,
  ({ color }, { isSelected, isLarger, isFixed }) => ({
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: Spacing.xxs,
    paddingVertical: isLarger ? Spacing.md : Spacing.sm,
    overflow: 'hidden',
    borderBottomWidth: isSelected && !isFixed ? normalize(2) : 0,
    borderBottomColor: color.interface[80],
  }),
);

export const FilterTagItem = styled<MyTextProps, TextStyle, Look>(MyTextMedium, ({ color }, { isSelected }) => ({
  color: isSelected ? color.text[80] : color.text[60],
  fontSize: FontSizes.md,
}));

interface DefaultTabProps extends Look {
  name: string;
  textStyle?: StyleProp<TextStyle>;
}

/**
 * `textStyle` reaches only the label, not the row around it.
 */
export const DefaultTab = ({ name, textStyle, ...look }: DefaultTabProps) => (
  <FilterTagItemWrapper {...look}>
    <FilterTagItem {...look} numberOfLines={1} style={textStyle}>
      {name}
    </FilterTagItem>
  </FilterTagItemWrapper>
);
