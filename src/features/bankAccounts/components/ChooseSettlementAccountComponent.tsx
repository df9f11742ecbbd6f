/*
 * Draws banks as a grid of radio buttons and reports the one that is pressed. It keeps no choice
 * of its own: the mark follows selectedItem, so the parent must pass the new bank back for the
 * mark to move.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Bank } from '@/core/network/answers/bankAccounts';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { BankIcon } from './BankIcon';

interface BankGridProps {
  /**
   * While it is undefined the grid is simply empty; loading and errors are left to the parent.
   */
  data: readonly Bank[] | undefined;
  selectedItem?: Pick<Bank, 'id'> | null;
  onSelected: (bank: Bank) => void;
}

/** The banks, four in a row. */
export function ChooseSettlementAccountComponent({ data, selectedItem, onSelected }: BankGridProps) {
  const { color } = useTheme();
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View role="radiogroup" style={styles.grid}>
        {data?.map(bank => {
          // Compared as text, so an id of 7 matches one of "7". Without a selection the right side
          // is the text "undefined", which marks no bank with a real id.
          const isSelected = String(bank.id) === String(selectedItem?.id);
          return (
            <View key={bank.id} style={styles.cell}>
              <MyTouchableOpacity
                role="radio"
                aria-checked={isSelected}
                onPress={() => onSelected(bank)}
                style={[styles.bank, { borderColor: isSelected ? color.primary : 'transparent' }]}
              >
                <BankIcon icon={bank.icon} size={36} />
                <MyTextXs autolink={false} numberOfLines={2} style={styles.name}>
                  {bank.name}
                </MyTextXs>
              </MyTouchableOpacity>
            </View>
          );
        })}
      </View>
    </ScrollView>
  );
}

/**
 * Cells are spaced by padding inside their 25%, since a gap between them would push the fourth
 * onto the next row. The border is there for unmarked banks too, only transparent, so marking one
 * doesn't move its content.
 */
const styles = StyleSheet.create({
  page: { padding: Spacing.xs },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: '25%', padding: Spacing.xxs },
  bank: {
    alignItems: 'center',
    gap: Spacing.xxs,
    minHeight: normalize(88),
    paddingHorizontal: Spacing.xxs,
    paddingVertical: Spacing.xs,
    borderWidth: normalize(1),
    borderRadius: normalize(8),
  },
  name: { textAlign: 'center' },
});
