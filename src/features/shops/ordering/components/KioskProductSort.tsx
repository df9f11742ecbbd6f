/*
 * A control with two buttons that sorts by time or by code. A press is held in local state for the
 * highlight and passed on to the caller, while a changed defaultType takes over the selection.
 */
import ArrowDown01 from 'lucide-react-native/icons/arrow-down-0-1';
import Clock from 'lucide-react-native/icons/clock';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyRow } from '@/core/ui/layout/containers';
import { normalize, RadiusSizes } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { KioskProductSortType } from '../constants/benefits';

interface KioskProductSortProps {
  /**
   * Both the first selection and a way to change it from outside. Passing the same value again
   * leaves the person's choice in place.
   */
  defaultType: KioskProductSortType;
  onFilterTypeChanged: (type: KioskProductSortType) => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * The order here is the order on the screen. With as const, each label keeps its literal type
 * instead of widening to string.
 */
const orders = [
  { type: KioskProductSortType.TIME, Icon: Clock, label: 'label_kiosk_sort_by_time' },
  { type: KioskProductSortType.CODE, Icon: ArrowDown01, label: 'label_kiosk_sort_by_code' },
] as const;

/** Chooses how a kiosk sorts its products. */
export function KioskProductSort({ defaultType, onFilterTypeChanged, style }: KioskProductSortProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const [state, setState] = useState({ given: defaultType, selected: defaultType });
  // Say TIME is given and CODE is pressed: the state holds TIME as given and CODE as selected, and
  // further renders with TIME change nothing. Once the parent passes CODE, the two differ and both
  // fields become CODE.
  if (state.given !== defaultType) setState({ given: defaultType, selected: defaultType });
  return (
    <MyRow role="radiogroup" style={[styles.control, { borderColor: color.interface[30] }, style]}>
      {orders.map(({ type, Icon, label }) => {
        const isSelected = type === state.selected;
        return (
          <MyTouchableOpacity
            key={type}
            role="radio"
            aria-label={t(label)}
            aria-checked={isSelected}
            onPress={() => {
              // given has to stay the current prop, or the check above would undo the press in the
              // next render. The caller is also told when the selected button is pressed again.
              setState({ given: defaultType, selected: type });
              onFilterTypeChanged(type);
            }}
            style={[styles.button, isSelected && { backgroundColor: color.primaryLight }]}
          >
            <Icon size={normalize(20)} color={isSelected ? color.primary : color.interface[80]} />
          </MyTouchableOpacity>
        );
      })}
    </MyRow>
  );
}

const styles = StyleSheet.create({
  control: { width: normalize(120), height: normalize(34), borderWidth: normalize(1), borderRadius: RadiusSizes.md },
  button: { ...globalStyles.fill, ...globalStyles.center, borderRadius: RadiusSizes.md },
});
