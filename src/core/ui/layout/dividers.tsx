import { View } from 'react-native';
import type { ViewProps } from 'react-native';
import { DividerType } from '../buttons/buttonTypes';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';

interface DividerProps extends ViewProps {
  /** Thickness in design points, from `DividerType`. */
  type?: number | null;
  color?: string;
  isDark?: boolean;
}

function useLine({ type = DividerType.xxs, color, isDark }: DividerProps) {
  const theme = useTheme().color;
  return {
    thickness: normalize(type || DividerType.md),
    backgroundColor: color ?? (isDark ? (theme.lineDark ?? theme.interface[30]) : theme.line),
  };
}

export function MyDivider(props: DividerProps) {
  const { thickness, backgroundColor } = useLine(props);
  return <View {...props} style={[{ height: thickness, backgroundColor }, props.style]} />;
}

export function MyVerticalDivider(props: DividerProps) {
  const { thickness, backgroundColor } = useLine(props);
  return <View {...props} style={[{ width: thickness, height: '100%', backgroundColor }, props.style]} />;
}
