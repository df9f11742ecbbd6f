/*
 * Builds the controls for narrowing a search: the list of filters on offer, a scrolling bar of
 * pills, a header that opens and closes, and a page frame with refresh and apply buttons. The bar
 * keeps its own copy of the chosen options. A parent supplies the first value as a prop and sends
 * later ones through the ref, while presses go back to it as a filter type. The bar's first entry
 * becomes an icon pill with a count, and the rest become titled pills. On the page frame, applying
 * leaves the page first and then reports.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Clock from 'lucide-react-native/icons/clock';
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import MapPin from 'lucide-react-native/icons/map-pin';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import Star from 'lucide-react-native/icons/star';
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import type { ReactNode, Ref } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import i18n from '@/core/i18n/i18n';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { MyBadge } from '@/core/ui/badges/MyBadge';
import { chipFrame } from '@/core/ui/buttons/chipFrame';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider, MyVerticalDivider } from '@/core/ui/layout/dividers';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isEmpty } from '@/core/utils/values';
import { FilterSearchType } from '../constants/filterSearch';
import { countFilters, isFilterEmptyItem, type FilterSearchOption } from '../functions/filterSearch';

/**
 * The bar reads `type` and `title` but not `icon`: its first pill has a fixed icon and the others
 * show text with an arrow.
 */
export interface FilterTypeEntry {
  type: FilterSearchType;
  title: string;
  icon?: ReactNode;
}

/**
 * Measured once when the module loads and shared by the four icons below.
 */
const ICON_SIZE = normalize(20);

/** The filters that a search offers. */
export const getFilterSearchData = (): FilterTypeEntry[] => [
  { type: FilterSearchType.AREA, title: i18n.t('title_filter_search_area'), icon: <MapPin size={ICON_SIZE} /> },
  {
    type: FilterSearchType.CATEGORY,
    title: i18n.t('title_filter_search_category'),
    icon: <LayoutGrid size={ICON_SIZE} />,
  },
  { type: FilterSearchType.STAR, title: i18n.t('title_filter_search_star'), icon: <Star size={ICON_SIZE} /> },
  { type: FilterSearchType.TIME, title: i18n.t('title_filter_search_time'), icon: <Clock size={ICON_SIZE} /> },
];

interface PillProps {
  isSet: boolean;
  /**
   * Read out by screen readers. It is required because the content may be just an icon, as in the
   * bar's first pill.
   */
  label: string;
  onPress: () => void;
  children: ReactNode;
}

function Pill({ isSet, label, onPress, children }: PillProps) {
  const { color } = useTheme();
  // Border and background change together, so a set pill differs in both from an unset one.
  const look = isSet
    ? { borderColor: color.primary, backgroundColor: color.primaryLight }
    : { borderColor: color.interface[30], backgroundColor: color.background.primary };
  return (
    <MyTouchableOpacity aria-label={label} onPress={onPress} style={[styles.pill, look]}>
      {children}
    </MyTouchableOpacity>
  );
}

/**
 * The title is both the visible text and the spoken label. The arrow darkens with `isSet`, in step
 * with the pill's own colours.
 */
export function MyFilterSearchItem({ title, isSet, onPress }: { title: string; isSet: boolean; onPress: () => void }) {
  const { color } = useTheme();
  return (
    <Pill isSet={isSet} label={title} onPress={onPress}>
      <MyTextXs autolink={false}>{title}</MyTextXs>
      <ChevronDown size={normalize(16)} color={isSet ? color.text[100] : color.text[60]} />
    </Pill>
  );
}

export interface FilterSearchTypeBarHandle {
  /**
   * Replaces the whole option and doesn't merge, so pass every filter that should remain. Without
   * an argument the bar falls back to undefined, as if it had been given no option.
   */
  setOptionSearch(option?: FilterSearchOption): void;
}

interface FilterSearchTypeBarProps {
  /** The first one stands for all filters together. */
  data: readonly FilterTypeEntry[];
  /**
   * Reports which filter was pressed and changes nothing in the bar. The new choice has to come
   * back through `setOptionSearch`.
   */
  onPress?: (type: FilterSearchType) => void;
  /** Read once: `setOptionSearch` replaces it. */
  filterSearchOption?: FilterSearchOption;
  ref?: Ref<FilterSearchTypeBarHandle>;
}

/** The filters of a search in a row. Those that are set stand out. */
export function FilterSearchTypeBar({ data, onPress, filterSearchOption, ref }: FilterSearchTypeBarProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The state lives here so that a parent can update the pills through the ref without rendering
  // itself again.
  const [option, setOptionSearch] = useState(filterSearchOption);
  const list = useRef<ScrollView>(null);
  // There is no dependency list, so the handle is rebuilt at each render. It carries the same
  // function each time, because React keeps a state setter stable.
  useImperativeHandle(ref, () => ({ setOptionSearch }));
  // An effect event sees the latest `option` without making it a dependency, so choosing or
  // clearing a filter doesn't by itself move the bar. It may be called just from effects.
  const showFirst = useEffectEvent(() => {
    if (isEmpty(option)) list.current?.scrollTo({ x: 0, animated: true });
  });
  // Runs after the first render and whenever `data` is a different array, even one with equal
  // entries. Callers should keep the array stable between renders: `getFilterSearchData` returns a
  // new one at each call, and a new one sends an unfiltered bar back to its start.
  useEffect(() => showFirst(), [data]);

  // Drives both the look of the first pill and its badge, so the two agree. At zero the pill is
  // plain and has no badge.
  const count = countFilters(option);
  // Splits off the entry that stands for all filters. With three entries, `all` is the first and
  // `types` holds two. With an empty array `all` is undefined, and neither the icon pill nor the
  // divider is drawn.
  const [all, ...types] = data;
  return (
    <ScrollView
      ref={list}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.bar}
      contentContainerStyle={styles.pills}
    >
      {all && (
        <>
          <View>
            <Pill isSet={count > 0} label={all.title || t('title_filter_search')} onPress={() => onPress?.(all.type)}>
              <SlidersHorizontal size={normalize(20)} color={color.text[100]} />
            </Pill>
            {count > 0 && <MyBadge badge={String(count)} style={styles.badge} />}
          </View>
          <MyVerticalDivider isDark />
        </>
      )}
      {types.map(({ type, title }) => (
        <MyFilterSearchItem
          key={type}
          title={title}
          isSet={!isFilterEmptyItem(type, option)}
          onPress={() => onPress?.(type)}
        />
      ))}
    </ScrollView>
  );
}

interface FilterHeaderProps {
  title: string;
  value?: string;
  /**
   * Hides the value even if one is given, while the arrow stays.
   */
  isShowValue?: boolean;
  onPress?: () => void;
}

/** The head of a part of a filter page that can be opened. */
export function FilterHeader({ title, value, isShowValue = true, onPress }: FilterHeaderProps) {
  const { color } = useTheme();
  // Starts closed and belongs to the header alone. `onPress` doesn't say whether the part is now
  // open, so a parent that shows the content must start closed too and flip its own state at each
  // press.
  const [isOpen, setIsOpen] = useState(false);
  const toggle = () => {
    setIsOpen(!isOpen);
    onPress?.();
  };
  return (
    <MyTouchableOpacity aria-expanded={isOpen} onPress={toggle} style={styles.header}>
      <MyTextMediumSm autolink={false}>{title}</MyTextMediumSm>
      <View style={styles.value}>
        {isShowValue && (
          <MyTextSm autolink={false} numberOfLines={1}>
            {value}
          </MyTextSm>
        )}
        <View style={isOpen && styles.turned}>
          <ChevronDown size={normalize(18)} color={color.text[80]} />
        </View>
      </View>
    </MyTouchableOpacity>
  );
}

interface ApplyButtonProps {
  title: string;
  onPress: () => void;
  disable?: boolean;
}

/**
 * Shared by the page frame below and open to other filters. The divider comes with the button, so
 * callers shouldn't add their own.
 */
export const ApplyButton = ({ title, onPress, disable = false }: ApplyButtonProps) => (
  <>
    <MyDivider />
    <MyPrimaryButton
      title={title}
      disable={disable}
      onPress={onPress}
      styleTitle={{ fontSize: FontSizes.md }}
      style={styles.apply}
    />
  </>
);

interface FilterSearchScreenProps {
  title: string;
  titleApplyButton: string;
  onRefresh?: () => void;
  onApply?: () => void;
  /**
   * Placed between the header and the apply button without a scroll view, so long content has to
   * scroll by itself.
   */
  contentComponent: ReactNode;
  disableApplyButton?: boolean;
}

/** The frame of a filter that has a page of its own. */
export function FilterSearchScreenContainer(props: FilterSearchScreenProps) {
  const { t } = useTranslation();
  // Goes back first, so that `onApply` may itself navigate. In the other order, `goBack` could
  // close the very screen that `onApply` had just opened.
  const apply = () => {
    goBack();
    props.onApply?.();
  };
  return (
    <MySafeAreaView>
      <MyHeader
        title={props.title}
        rightText={t('btn_category_filter_search_refresh')}
        onRightPress={props.onRefresh}
      />
      {props.contentComponent}
      <ApplyButton title={props.titleApplyButton} disable={props.disableApplyButton} onPress={apply} />
    </MySafeAreaView>
  );
}

/**
 * `bar` turns off growing, because a ScrollView otherwise stretches to fill its parent's height.
 * The badge's negative offsets lift it over the pill's corner, which works because pill and badge
 * share a View of their own.
 */
const styles = StyleSheet.create({
  bar: { flexGrow: 0 },
  pills: { gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  pill: chipFrame,
  badge: { position: 'absolute', top: -Spacing.xxs, end: -Spacing.xxs },
  header: { height: normalize(32), flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  value: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  turned: { transform: [{ rotate: '180deg' }] },
  apply: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
});
