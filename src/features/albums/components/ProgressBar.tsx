import { View } from 'react-native';
import type { DimensionValue } from 'react-native';
import { Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface ProgressBarProps {
  /** From 0 to 1. */
  progress?: number;
  width?: DimensionValue;
  height?: number;
  isDisabled?: boolean;
}

/** Hidden from screen readers: a count stands beside every bar. */
export function ProgressBar({ progress, width = '100%', height = Spacing.xxs, isDisabled }: ProgressBarProps) {
  const { color } = useTheme();
  const fill = isDisabled ? color.interface[60] : color.primary;
  return (
    <View
      aria-hidden
      style={{ width, height, borderRadius: height / 2, overflow: 'hidden', backgroundColor: color.interface[30] }}
    >
      <View style={{ width: `${(progress || 0) * 100}%`, height, backgroundColor: fill }} />
    </View>
  );
}
