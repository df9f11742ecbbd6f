/*
 * Shows a quantity that can be lowered, raised or typed in a modal. The component keeps its own
 * copy of the number beside the prop it came from, and a new prop replaces that copy. Both buttons
 * and the modal go through `change`, which tells the parent first and then updates the copy,
 * unless the parent controls the number.
 */
import Minus from 'lucide-react-native/icons/minus';
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getInt } from '@/core/utils/values';
import { MyIconButton } from '../buttons/smallButtons';
import { TouchableOpacity } from '../buttons/touchables';
import { globalStyles } from '../globalStyles';
import { MyRow } from '../layout/containers';
import { ModalName } from '../modals/modalNames';
import { openModal } from '../modals/modalRegistry';
import { normalize } from '../sizes';
import { MyTextMedium } from '../text/textVariants';
import { useCustomTheme } from '../theme/useCustomTheme';

interface QuantityStepperProps {
  quantityNumber?: number;
  /**
   * Only the plus button passes true for `isIncrease`; the minus button and the modal pass false.
   */
  onQuantityChanged?: (quantity: number, isIncrease: boolean) => void;
  /** Controlled mode: the number changes only when the parent changes `quantityNumber`. */
  isNotDirectChange?: boolean;
  minNumber?: number;
  maxNumber?: number;
  /** Show the minus button and the number at 0, too. */
  keepMinusButton?: boolean;
  /** The number can be tapped and typed. */
  canInput?: boolean;
  /**
   * Also used in the accessible name of the tappable number.
   */
  titleWhenEdit?: string;
  descriptionWhenEdit?: string;
  disableButton?: boolean;
  disablePlusButton?: boolean;
  disableNumber?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  inputContainer?: StyleProp<ViewStyle>;
  /**
   * Selects the theme and is handed on to the input modal.
   */
  businessId?: string | number;
}

const ICON_SIZE = normalize(24);

/** A number between minus and plus buttons. Presses aren't debounced. */
export function QuantityStepper(props: QuantityStepperProps) {
  const { quantityNumber = 0, minNumber = 0, maxNumber = 9999, businessId } = props;
  const { color } = useCustomTheme(businessId);
  const { t } = useTranslation();
  // `given` is the prop last seen and `shown` the number on screen.
  const [state, setState] = useState({ given: quantityNumber, shown: quantityNumber });
  // Setting state while rendering makes React render again before anything is shown, so the old
  // number never flashes. The condition must turn false after the update, or it would loop. With 2
  // given and 5 shown, a new prop of 3 shows 3, while a repeated 2 leaves the 5.
  if (state.given !== quantityNumber) setState({ given: quantityNumber, shown: quantityNumber });
  const { shown } = state;

  const change = (quantity: number, isIncrease: boolean) => {
    props.onQuantityChanged?.(quantity, isIncrease);
    // `given` stays at the current prop, so the new number survives until the parent passes a
    // different one.
    if (!props.isNotDirectChange) setState({ given: quantityNumber, shown: quantity });
  };
  const editNumber = () =>
    openModal(ModalName.MY_INPUT_MODAL, {
      isNumber: true,
      businessId,
      text: String(shown),
      title: props.titleWhenEdit,
      description: props.descriptionWhenEdit,
      maxNumber,
      // Limits what was typed before it is reported: with the default limits, 12000 becomes 9999.
      onConfirm: (text: string) => change(Math.min(Math.max(getInt(text), minNumber), maxNumber), false),
    });

  // At the minimum the button is disabled but stays visible. It goes away, together with the
  // number, once `shown` is 0 or less and `keepMinusButton` is off.
  const cannotTakeAway = props.disableButton || shown <= minNumber;
  // This check is what keeps the plus button within `maxNumber`, because its handler adds 1
  // without a limit.
  const cannotAdd = props.disableButton || props.disablePlusButton || shown >= maxNumber;
  return (
    <MyRow style={[{ height: normalize(28), alignItems: 'center' }, props.containerStyle]}>
      {(props.keepMinusButton || shown > 0) && (
        <>
          <MyIconButton
            aria-label={t('label_app_decrease')}
            hasDebounce={false}
            disable={cannotTakeAway}
            icon={<Minus size={ICON_SIZE} color={cannotTakeAway ? color.interface[40] : color.primary} />}
            onPress={() => change(Math.max(shown - 1, minNumber), false)}
            style={{ opacity: cannotTakeAway ? 0.2 : 1 }}
          />
          <TouchableOpacity
            role={props.canInput ? 'button' : 'none'}
            // A browser takes no name from a status.
            aria-label={props.canInput ? `${props.titleWhenEdit || t('label_picker_number')} ${shown}` : undefined}
            disabled={!props.canInput}
            hitSlop={{ top: 12, bottom: 12 }}
            onPress={editNumber}
            style={[globalStyles.center, { width: normalize(46) }, props.inputContainer]}
          >
            <MyTextMedium role="status" style={{ opacity: props.disableNumber ? 0.2 : 1 }}>
              {shown}
            </MyTextMedium>
          </TouchableOpacity>
        </>
      )}
      <MyIconButton
        aria-label={t('label_app_increase')}
        hasDebounce={false}
        disable={cannotAdd}
        icon={<Plus size={ICON_SIZE} color={cannotAdd ? color.interface[40] : color.primary} />}
        onPress={() => change(shown + 1, true)}
      />
    </MyRow>
  );
}
