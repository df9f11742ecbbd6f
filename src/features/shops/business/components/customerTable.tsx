/*
 * Supplies the building blocks of the customer table: column widths, a pressable bordered cell and
 * rank icons. `getCustomerManagerStyles` returns a style that can be given to
 * `CustomerManagerItemWrapper`, whose defaults come first and therefore yield to it.
 */
import Award from 'lucide-react-native/icons/award';
import Crown from 'lucide-react-native/icons/crown';
import Gem from 'lucide-react-native/icons/gem';
import Medal from 'lucide-react-native/icons/medal';
import VenetianMask from 'lucide-react-native/icons/venetian-mask';
import type { TouchableOpacityProps, ViewStyle } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { CustomerOrderField, CustomerRankType } from '../constants/customers';

/**
 * In a table 400 wide with a name column of 120, a rank column and two plain ones, 280 is shared
 * by 0.7 + 1 + 1 parts. Rank gets about 73 and the others about 104 each.
 */
const NARROW = { CUSTOMER_NAME: normalize(120), RANK_SHARE: 0.7 };

/** The cells of a column: names have a fixed width, the others share what is left. */
export function getCustomerManagerStyles(field: string): ViewStyle {
  switch (field) {
    case CustomerOrderField.CUSTOMER_NAME:
      // Both values are needed to undo the `flex: 1` that the wrapper sets by default; with growth
      // left on, the column would widen.
      return { flexGrow: 0, flexBasis: NARROW.CUSTOMER_NAME };
    case CustomerOrderField.RANK:
      return { flex: NARROW.RANK_SHARE };
    case CustomerOrderField.PHONE:
      // Centring replaces the wrapper's alignment to the end when this style is passed to it.
      return { flex: 1, justifyContent: 'center' };
    default:
      return { flex: 1 };
  }
}

/** A cell of the customer table. Names stand at its start, figures at its end. */
export function CustomerManagerItemWrapper({ isName, style, ...props }: TouchableOpacityProps & { isName?: boolean }) {
  // The caller's other props are spread before `style`, and `style` is taken out of them, so it
  // extends the cell's look instead of replacing it.
  const { color } = useTheme();
  return (
    <MyTouchableOpacity
      {...props}
      style={[
        {
          flex: 1,
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: isName ? 'flex-start' : 'flex-end',
          padding: Spacing.xs,
          borderWidth: normalize(0.5),
          borderColor: color.interface[30],
        },
        style,
      ]}
    />
  );
}

/** The badge of a customer's rank. */
export function getRankIcon(rank?: string | null, isSmall = true) {
  const size = normalize(isSmall ? 14 : 20);
  switch (rank) {
    case CustomerRankType.VVIP:
      return <Gem size={size} color="#8653F5" />;
    case CustomerRankType.VIP:
      return <Crown size={size} color="#D20100" />;
    case CustomerRankType.GOLD:
      return <Medal size={size} color="#C98A00" />;
    case CustomerRankType.SILVER:
      return <Medal size={size} color="#7C8794" />;
    case CustomerRankType.ANONYMOUS:
      return <VenetianMask size={size} color="#858585" />;
    // General customers, a missing rank and unknown values share this icon.
    default:
      return <Award size={size} color="#00A379" />;
  }
}
