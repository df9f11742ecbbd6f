import { View, type ViewProps, type ViewStyle } from 'react-native';
import { styled } from '@/core/ui/layout/styled';

/** One of the white cards that a profile is made of. */
export const ProfileCard = styled<ViewProps, ViewStyle>(View, ({ color }) => ({
  borderWidth: 1,
  borderRadius: 8,
  borderColor: color.interface[30],
  backgroundColor: color.interface[0],
  overflow: 'hidden',
}));
