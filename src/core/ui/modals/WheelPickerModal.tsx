/*
 * Shows a wheel of titles in a modal and gives the centre entry to `onApply` when OK is pressed.
 * The choice isn't kept in state here: the wheel holds its position, and the OK button asks for it
 * through the ref. While the wheel turns, each row derives its distance from the middle out of the
 * shared position, and `WheelItem` turns that into its look.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { useDerivedValue } from 'react-native-reanimated';
import { useTranslation } from '@/core/i18n/useTranslation';
import { normalize, SCREEN_WIDTH, Spacing } from '../sizes';
import { BaseModalComponent } from './BaseModalComponent';
import { ModalName } from './modalNames';
import { closeModal } from './modalRegistry';
import { Wheel, type WheelHandle, type WheelRowProps } from './Wheel';
import { WheelItem } from './WheelItem';

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    WHEEL_PICKER: WheelPickerModalProps;
  }
}

/**
 * The default type argument lets the registry name these props without one, while callers can pass
 * entries with more fields than `title`.
 */
export interface WheelPickerModalProps<T extends { title: string } = { title: string }> {
  visible?: boolean;
  data: readonly T[];
  /**
   * The row the wheel starts at. It is only an initial value, so changing it while the wheel is
   * mounted doesn't turn the wheel.
   */
  selectedIndex?: number;
  /** Called with the centre entry when OK is pressed. */
  onApply?: (entry?: T) => void;
}

const TURN_TIME = 1000;
/**
 * The wheel is about four rows high. `Band` starts at half the height left over by one row, (200 -
 * 50) / 2 = 75 before scaling, which is the same as the wheel's padding, so the two line up.
 * Change these heights here and both follow.
 */
const ROW_HEIGHT = normalize(50);
const WHEEL_HEIGHT = normalize(200);
const WHEEL_WIDTH = SCREEN_WIDTH - 2 * Spacing.md;

/**
 * Defined outside the modal so that it stays the same component between renders; otherwise the
 * rows would be mounted anew each time.
 */
function Row({ item, index, position, onPress }: WheelRowProps<{ title: string }>) {
  // With the wheel at 2.5, row 3 gets 0.5, half a row below the middle, and row 2 gets -0.5.
  const distance = useDerivedValue(() => index - position.get());
  return <WheelItem label={item.title} animationValue={distance} onPress={onPress} />;
}

/** Frames the middle row. */
const Band = () => (
  <View
    pointerEvents="none"
    style={{
      position: 'absolute',
      alignSelf: 'center',
      top: (WHEEL_HEIGHT - ROW_HEIGHT) / 2,
      width: WHEEL_WIDTH / 2,
      height: ROW_HEIGHT,
      borderTopWidth: normalize(1),
      borderBottomWidth: normalize(1),
      borderColor: '#CBCBD4',
      borderRadius: 5,
    }}
  />
);

/** A wheel picker for a short list. Opened by its name, with these props. */
export function WheelPickerModal<T extends { title: string }>(props: WheelPickerModalProps<T>) {
  const { visible, data, selectedIndex = 0, onApply } = props;
  const { t } = useTranslation();
  const wheel = useRef<WheelHandle>(null);
  return (
    <BaseModalComponent
      visible={visible}
      onClose={() => closeModal(ModalName.WHEEL_PICKER)}
      buttons={[
        { text: t('btn_alert_dialog_cancel'), style: 'cancel' },
        {
          text: t('btn_alert_dialog_ok'),
          style: 'default',
          // If the wheel is still turning to a pressed row, this takes that row, not the one
          // passing the middle. `selectedIndex` stands in while the wheel has no handle. For empty
          // data the index is -1, so `onApply` gets undefined.
          onPress: () => onApply?.(data[wheel.current?.getIndex() ?? selectedIndex]),
        },
      ]}
      componentContent={
        <View style={{ marginHorizontal: Spacing.md, marginTop: Spacing.md }}>
          <Band />
          <Wheel
            ref={wheel}
            data={data}
            height={WHEEL_HEIGHT}
            rowHeight={ROW_HEIGHT}
            startIndex={selectedIndex}
            turnTime={TURN_TIME}
            Row={Row}
          />
        </View>
      }
    />
  );
}
