import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import type { ReactElement, ReactNode, Ref } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { chipFrame } from '@/core/ui/buttons/chipFrame';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import type { Theme } from '@/core/ui/theme/theme';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { toggleChip, type ChipType } from '../functions/chipSelection';

export interface FilterChip<Type extends ChipType = ChipType> {
  type: Type;
  name: string;
  /** A ready picture, or the path of one. */
  icon?: ReactElement | string;
}

export interface FilterChipListHandle<Type extends ChipType> {
  /** Shows this selection, without reporting it, and scrolls there. */
  selectTab(selection: Type | readonly Type[]): void;
}

interface FilterChipListProps<Type extends ChipType> {
  filterTags: readonly FilterChip<Type>[];
  /** What is chosen: one type, or a list where several can be. */
  filterTag?: Type | readonly Type[];
  isMultipleSelect?: boolean;
  onFilterSelected?: (type: Type) => void;
  onFilterListSelected?: (types: Type[]) => void;
  /** The chip that stands for all others. */
  allFilterTagName?: Type;
  enable?: boolean;
  disableScroll?: boolean;
  renderTab?: (chip: FilterChip<Type>, isSelected: boolean) => ReactNode;
  backgroundSelectedColor?: string;
  borderSelectedColor?: string;
  textColorSelected?: string;
  theme?: Theme;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** After the last chip. */
  ListFooterComponent?: ReactNode;
  ref?: Ref<FilterChipListHandle<Type>>;
}

const asList = <Type extends ChipType>(selection: Type | readonly Type[] | undefined): readonly Type[] =>
  selection === undefined ? [] : Array.isArray(selection) ? selection : [selection as Type];

const ChipIcon = ({ icon }: { icon: ReactElement | string }) =>
  typeof icon === 'string' ? <MyImage source={icon} containerStyle={styles.icon} /> : icon;

/** A row of chips of which one or several can be chosen. */
export function FilterChipList<Type extends ChipType>(props: FilterChipListProps<Type>) {
  const { filterTags, filterTag, isMultipleSelect = false, allFilterTagName, enable = true, renderTab } = props;
  const appTheme = useTheme();
  const { color } = props.theme ?? appTheme;
  const given = JSON.stringify(filterTag);
  const [state, setState] = useState({ given, selected: asList(filterTag) });
  if (state.given !== given) setState({ given, selected: asList(filterTag) });
  const { selected } = state;
  const shown = selected.length === 0 && !isMultipleSelect ? filterTags.slice(0, 1).map(({ type }) => type) : selected;

  const scroll = useRef<ScrollView>(null);
  const places = useRef(new Map<ChipType, { x: number; width: number }>());
  const scrollTo = (type: Type | undefined, animated = true) => {
    const place = type === undefined ? undefined : places.current.get(type);
    if (place) scroll.current?.scrollTo({ x: Math.max(place.x + place.width / 2 - SCREEN_WIDTH / 2, 0), animated });
  };
  const select = (types: readonly Type[]) => setState({ given, selected: types });

  useImperativeHandle(props.ref, () => ({
    selectTab(selection) {
      select(asList(selection));
      scrollTo(asList(selection)[0]);
    },
  }));
  const showGiven = useEffectEvent(() => {
    if (!isMultipleSelect) scrollTo(asList(filterTag)[0], false);
  });
  useEffect(() => showGiven(), [given]);

  const press = (type: Type) => {
    if (!isMultipleSelect) {
      if (shown.includes(type)) return;
      select([type]);
      scrollTo(type);
      props.onFilterSelected?.(type);
      return;
    }
    const types = toggleChip(selected, type, filterTags.length, allFilterTagName);
    select(types);
    const [only] = types;
    scrollTo(only === allFilterTagName ? only : type);
    props.onFilterListSelected?.(types);
  };

  return (
    <ScrollView
      ref={scroll}
      horizontal
      keyboardShouldPersistTaps="always"
      scrollEnabled={!props.disableScroll}
      showsHorizontalScrollIndicator={false}
      style={[styles.list, props.style]}
      contentContainerStyle={[styles.row, props.contentContainerStyle]}
    >
      {filterTags.map(chip => {
        const isSelected = shown.includes(chip.type);
        const fill = props.backgroundSelectedColor ?? color.primary;
        return (
          <MyTouchableOpacity
            key={chip.type}
            role={isMultipleSelect ? 'checkbox' : 'radio'}
            aria-checked={isSelected}
            disabled={!enable}
            onLayout={({ nativeEvent }) => places.current.set(chip.type, nativeEvent.layout)}
            onPress={() => press(chip.type)}
          >
            {renderTab?.(chip, isSelected) ?? (
              <View
                style={[
                  chipFrame,
                  isSelected
                    ? { backgroundColor: fill, borderColor: props.borderSelectedColor ?? fill }
                    : { backgroundColor: color.background.primary, borderColor: color.interface[30] },
                ]}
              >
                {chip.icon && <ChipIcon icon={chip.icon} />}
                <MyTextMediumXs
                  numberOfLines={1}
                  style={{ color: isSelected ? (props.textColorSelected ?? color.primaryContrast) : color.text[80] }}
                >
                  {chip.name}
                </MyTextMediumXs>
              </View>
            )}
          </MyTouchableOpacity>
        );
      })}
      {props.ListFooterComponent}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 0 },
  row: { gap: Spacing.xs, paddingHorizontal: Spacing.md },
  icon: { width: normalize(20), height: normalize(20) },
});
