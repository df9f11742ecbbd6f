/*
 * Draws a reject and an approve button side by side and passes presses on to the caller. It keeps
 * no state, and a press without a handler does nothing.
 */
import { View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MySecondaryButton } from '@/core/ui/buttons/MySecondaryButton';
import { ButtonSize, Spacing } from '@/core/ui/sizes';

export interface JoinGroupButtonProps {
  onReject?: () => void;
  onApprove?: () => void;
  buttonSize?: number;
  /**
   * Applied after the row's own styles, so it can override its direction, alignment and gap.
   */
  style?: StyleProp<ViewStyle>;
}

/**
 * Equal `flex` splits the row evenly between both buttons, and with no side margins the row's
 * `gap` sets the space between them.
 */
const half = { flex: 1, marginHorizontal: 0 };

/** The answers to somebody who would like to join. */
export function JoinGroupButton({ onReject, onApprove, buttonSize = ButtonSize.xs, style }: JoinGroupButtonProps) {
  const { t } = useTranslation();
  return (
    <View style={[{ flexDirection: 'row', alignItems: 'center', gap: Spacing.xs }, style]}>
      <MySecondaryButton
        title={t('btn_search_member_is_waiting_reject')}
        onPress={() => onReject?.()}
        heightType={buttonSize}
        style={half}
      />
      <MyPrimaryButton
        title={t('btn_search_member_is_waiting_approve')}
        onPress={() => onApprove?.()}
        heightType={buttonSize}
        style={half}
      />
    </View>
  );
}
