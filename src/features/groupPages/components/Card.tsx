import { View, type ViewProps, type ViewStyle } from 'react-native';
import { styled } from '@/core/ui/layout/styled';
import { normalize } from '@/core/ui/sizes';

/** A section of the option page. */
export const Card = styled<ViewProps, ViewStyle>(View, ({ color }) => ({
  borderRadius: normalize(12),
  backgroundColor: color.background.primary,
  overflow: 'hidden',
}));
