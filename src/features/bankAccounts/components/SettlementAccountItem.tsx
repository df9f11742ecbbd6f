/*
 * Draws a bank account as a row, with its holder, number, edit and delete buttons, and a tick if
 * the caller lets it be chosen. Choosing works by layers: a pressable fills the row behind the
 * content, and the parts without buttons let touches fall through to it. The info part is also
 * usable alone, without the tick or the buttons. Nothing is stored here: the tick follows
 * isSelected, and the buttons lead to the edit screen or to the delete confirmation.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { SettlementAccount } from '@/core/network/answers/bankAccounts';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyPressable } from '@/core/ui/buttons/touchables';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { formatCardNumber } from '@/core/utils/text';
import { confirmDeleteAccount } from '../data/accountBook';
import { BankIcon } from './BankIcon';

interface SettlementAccountInfoProps {
  item: SettlementAccount;
  /**
   * Adds a side margin. The row asks for it only when a tick is shown.
   */
  needSpacing?: boolean;
  /**
   * Without it the part is plain text and takes no touches at all.
   */
  needEditDelete?: boolean;
}

/** Whose account it is, and its number, most of which is hidden. */
export function SettlementAccountInfoItem({
  item,
  needSpacing = true,
  needEditDelete = true,
}: SettlementAccountInfoProps) {
  // Touches are split below: box-none keeps the outer view from taking any itself but leaves its
  // children active, and none switches off the texts. So a press on the name reaches the row
  // behind, while the two icon buttons keep their own presses.
  const { t } = useTranslation();
  const { color } = useTheme();
  // Spread into both icons, so that they stay alike.
  const icon = { size: normalize(20), color: color.interface[80], strokeWidth: 1.75 };
  // Also part of the buttons' labels, so that a screen reader can tell the edit buttons of several
  // accounts apart. A missing holder becomes an empty text, as it would otherwise be read out as
  // "null" or "undefined".
  const holder = item.account_holder ?? '';
  return (
    <View pointerEvents="box-none" style={[styles.info, needSpacing && styles.spacing]}>
      <View pointerEvents="none" style={styles.fill}>
        <View style={styles.names}>
          <MyTextMediumSm autolink={false} numberOfLines={2} style={styles.name}>
            {holder}
          </MyTextMediumSm>
          {item.is_default && (
            <MyTextXs style={[styles.tag, { borderColor: color.secondary, color: color.secondary }]}>
              {t('title_choose_address_default')}
            </MyTextXs>
          )}
        </View>
        <MyTextSm autolink={false}>{formatCardNumber(item.bank_account_number)}</MyTextSm>
      </View>
      {needEditDelete && (
        <View style={styles.icons}>
          <MyIconButton
            aria-label={`${t('menu_business_card_edit')}: ${holder}`}
            icon={<Pencil {...icon} />}
            onPress={() => navigate(ScreenConstant.ACCOUNT_SETTLEMENT_SCREEN, { settlementAccount: item })}
          />
          <MyIconButton
            aria-label={`${t('btn_app_delete')}: ${holder}`}
            icon={<Trash2 {...icon} />}
            onPress={() => confirmDeleteAccount(item)}
          />
        </View>
      )}
    </View>
  );
}

interface SettlementAccountItemProps {
  item: SettlementAccount;
  /** With it, the account can be ticked. */
  onSelectSettlementAccount?: (account: SettlementAccount) => void;
  /**
   * Owned by the caller, which has to update it after onSelectSettlementAccount for the tick to
   * change.
   */
  isSelected?: boolean;
  /** Whose colours the tick takes. */
  businessId?: string | number;
}

/**
 * The order of the children matters: the pressable comes first and so lies beneath the rest. Drawn
 * later, it would cover the tick and the buttons and take their presses.
 */
export function SettlementAccountItem(props: SettlementAccountItemProps) {
  const { item, onSelectSettlementAccount, isSelected, businessId } = props;
  const theme = useCustomTheme(businessId);
  // The name of the linked bank comes before the one stored on the account itself. Missing parts
  // are dropped before joining, so a bank "A" with no holder reads "A" and not "A, ".
  const label = [item.bank?.name ?? item.bank_name, item.account_holder].filter(Boolean).join(', ');
  // Undefined without a callback, and that alone turns off the pressable, the tick and the extra
  // spacing. Otherwise it binds this row's account, so the pressable and the tick report the same
  // item and not their own event.
  const select = onSelectSettlementAccount && (() => onSelectSettlementAccount(item));
  return (
    <View style={styles.row}>
      {/* Behind the content, which has buttons of its own. The tick says the same to a screen reader. */}
      {select && <MyPressable aria-hidden focusable={false} onPress={select} style={StyleSheet.absoluteFill} />}
      {select && (
        <MyCheckbox
          role="radio"
          aria-label={label}
          type={TypeCheckBox.CIRCLE}
          theme={theme}
          isChecked={isSelected}
          onClick={select}
          style={styles.box}
        />
      )}
      <View pointerEvents="none">
        <BankIcon icon={item.bank?.icon} size={36} />
      </View>
      <SettlementAccountInfoItem item={item} needSpacing={!!select} />
    </View>
  );
}

/**
 * A long holder name shrinks and wraps, while the default tag keeps its full width beside it.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, padding: Spacing.md },
  box: { marginEnd: Spacing.xs },
  info: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  spacing: { marginHorizontal: Spacing.xxs },
  names: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  name: { flexShrink: 1 },
  tag: { flexShrink: 0, paddingHorizontal: Spacing.xxs, borderWidth: 1, borderRadius: normalize(4) },
  icons: { flexDirection: 'row', gap: Spacing.md },
});
