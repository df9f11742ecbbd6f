/*
 * Shows audiences as chips and reports the chosen ones to the parent. The selection is stored with
 * the login status it was made under, so a changed status swaps in the new default. Reports go out
 * from one effect on the selection, while a choice that needs a login is turned down before it
 * reaches the state.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { requireLoginAndRun } from '@/core/navigation/loginGate';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { useAuthLoggedIn } from '@/core/store/useAuth';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { MapPostPrivacyType } from '@/features/map/constants/audiences';
import { getMapPostAllFilter } from '@/features/map/functions/audiences';
import { getMapFilterName } from '@/features/map/functions/labels';
import { getDefaultFilter } from '../functions/defaultFilter';
import { FilterChipList, type FilterChipListHandle } from './FilterChipList';

interface MapFilterProps {
  /** Also called with the selection to start with. */
  onFilterChanged: (filter: MapPostPrivacyType[]) => void;
  isIgnoreOther?: boolean;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/**
 * An empty selection passes too, as every() is true for an empty list.
 */
const isForGuests = (filter: readonly MapPostPrivacyType[]) => filter.every(kind => kind === MapPostPrivacyType.OTHERS);

/** Whose posts to see. Guests see those of strangers, and are asked to sign in for others. */
export function MapFilterComponent({ onFilterChanged, isIgnoreOther, ...styles }: MapFilterProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { isLoggedIn } = useAuthLoggedIn();
  const chips = useRef<FilterChipListHandle<MapPostPrivacyType>>(null);
  const [state, setState] = useState({ isLoggedIn, filter: getDefaultFilter(isLoggedIn) });
  // Setting state while rendering makes React render again at once, before the outdated selection
  // is reported. The comparison keeps this from looping.
  if (state.isLoggedIn !== isLoggedIn) setState({ isLoggedIn, filter: getDefaultFilter(isLoggedIn) });
  const { filter } = state;
  // Reads the latest callback without being a dependency, so a parent that passes a new function
  // each time causes no extra report.
  const report = useEffectEvent(onFilterChanged);
  useEffect(() => report(filter), [filter]);

  const choose = (wanted: MapPostPrivacyType[]) => {
    if (isForGuests(wanted) || isLoggedApp()) {
      setState({ isLoggedIn, filter: wanted });
      return;
    }
    // The refused choice leaves the state as it was, so no changed filterTag would reach the list;
    // the chips are put back by hand.
    chips.current?.selectTab(filter);
    requireLoginAndRun(() => {});
  };
  const kinds = getMapPostAllFilter().filter(kind => !isIgnoreOther || kind !== MapPostPrivacyType.OTHERS);
  return (
    <FilterChipList
      ref={chips}
      isMultipleSelect
      filterTags={kinds.map(type => ({ type, name: getMapFilterName(type, t) }))}
      filterTag={filter}
      onFilterListSelected={choose}
      backgroundSelectedColor={color.primaryLight}
      borderSelectedColor={color.primary}
      textColorSelected={color.text[80]}
      {...styles}
    />
  );
}
