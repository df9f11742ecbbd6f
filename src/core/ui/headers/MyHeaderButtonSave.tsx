import Save from 'lucide-react-native/icons/save';
import type { ComponentType } from 'react';
import { MyRow } from '../layout/containers';
import { FontSizes, normalize, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { useTheme } from '../theme/ThemeProvider';

interface MyHeaderButtonSaveProps {
  /** A component, not an element, so that it can be rendered in the button's colour. */
  icon?: ComponentType<{ size?: number; color?: string }>;
  title?: string;
  isDisabled?: boolean;
  colorCommon?: string;
  disableColor?: string;
}

/** The save or send label for a header's right side. The header handles the press. */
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
