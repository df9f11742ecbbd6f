/*
 * Lays out a dialog's buttons and passes the pressed button object to the caller's handler. A
 * button's own `onPress` isn't run here; that is left to the caller.
 */
import { MyTouchableOpacity } from '../buttons/touchables';
import { MyRow } from '../layout/containers';
import { Spacing } from '../sizes';
import type { AlertButton } from './alertOptions';
import { TextActionItem } from './dialogPieces';

interface TextButtonRowProps {
  /**
   * Each text must be unique within the row, since it serves as the React key.
   */
  buttons: AlertButton[];
  onPress: (button: AlertButton) => void;
  onLongPress?: (button: AlertButton) => void;
}

/** The buttons of a dialog as plain texts, at its end. */
export const TextButtonRow = ({ buttons, onPress, onLongPress }: TextButtonRowProps) => (
  <MyRow style={{ justifyContent: 'flex-end', marginTop: Spacing.md }}>
    {buttons.map(button => (
      <MyTouchableOpacity
        key={button.text}
        onPress={() => onPress(button)}
        onLongPress={onLongPress && (() => onLongPress(button))}
      >
        <TextActionItem type={button.style}>{button.text}</TextActionItem>
      </MyTouchableOpacity>
    ))}
  </MyRow>
);
