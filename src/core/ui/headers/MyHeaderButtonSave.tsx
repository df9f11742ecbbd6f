import Save from 'lucide-react-native/icons/save';
import type { ComponentType } from 'react';
import { MyRow } from '../layout/containers';
import { FontSizes, normalize, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { useTheme } from '../theme/ThemeProvider';

interface MyHeaderButtonSaveProps {
  /** The component, not an element: it is drawn in the button's colour. */
  icon?: ComponentType<{ size?: number; color?: string }>;
  title?: string;
  isDisabled?: boolean;
  colorCommon?: string;
  disableColor?: string;
}

/** What the right side of a header shows for saving or sending. The header itself takes the tap. */
export function MyHeaderButtonSave({ icon: Icon = Save, title, isDisabled, ...colors }: MyHeaderButtonSaveProps) {
  const theme = useTheme().color;
  const color = isDisabled ? (colors.disableColor ?? theme.text[40]) : (colors.colorCommon ?? theme.secondary);
  return (
    <MyRow style={{ alignItems: 'center', justifyContent: 'center' }}>
      <Icon size={normalize(24)} color={color} />
      {title ? (
        <MyText autolink={false} style={{ color, fontSize: FontSizes.sm, marginStart: Spacing.xxs }}>
          {title}
        </MyText>
      ) : null}
    </MyRow>
  );
}
