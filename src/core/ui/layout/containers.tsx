import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { ViewProps, ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { globalVariable } from '@/core/utils/globalVariable';
import { globalStyles } from '../globalStyles';
import { RadiusSizes } from '../sizes';
import { styled } from './styled';

export const MyView = View;
export const MyRow = styled<ViewProps, ViewStyle>(View, { flexDirection: 'row' });
export const MyContainer = styled<ViewProps, ViewStyle>(View, globalStyles.fill);
export const MyContainerCenter = styled<ViewProps, ViewStyle>(View, { ...globalStyles.fill, ...globalStyles.center });

/** The usual root of a screen. */
export function MySafeAreaView({ style, ...props }: ViewProps) {
  const { top, bottom } = useSafeAreaInsets();
  return <View {...props} style={[globalStyles.fill, { paddingTop: top, paddingBottom: bottom }, style]} />;
}

export const MySafeAreaModalView = styled<ViewProps, ViewStyle>(View, () => ({
  ...globalStyles.fill,
  paddingBottom: globalVariable.insets.bottom,
}));

export function MyRoot({ style, ...props }: ViewProps) {
  const { top } = useSafeAreaInsets();
  return <View {...props} style={[globalStyles.fill, { marginTop: top }, style]} />;
}

export function InsetsView({ style, ...props }: ViewProps) {
  const { top } = useSafeAreaInsets();
  return <View {...props} style={[{ width: '100%', height: top }, style]} />;
}

/** The dimmed backdrop behind dialogs. */
export const MyViewModalContainer = styled<ViewProps, ViewStyle, { isDarker?: boolean; children?: ReactNode }>(
  View,
  (_, { isDarker }) => ({
    ...globalStyles.fill,
    alignItems: 'center',
    backgroundColor: isDarker ? 'rgba(0,0,0,0.6)' : 'rgba(0,0,0,0.3)',
  }),
);

export const MyBorderView = styled<ViewProps, ViewStyle>(View, ({ color }) => ({
  borderRadius: RadiusSizes.xs,
  borderColor: color.interface[30],
}));

interface InActiveLook {
  color?: string;
  opacity?: number;
  borderRadius?: number;
}

export const InActiveContainer = styled<ViewProps, ViewStyle, InActiveLook>(View, (theme, look) => ({
  position: 'absolute',
  width: '100%',
  height: '100%',
  backgroundColor: look.color ?? theme.color.interface[40],
  opacity: look.opacity ?? 0.3,
  borderRadius: look.borderRadius ?? 0,
}));

export const DisabledOverlapView = styled<ViewProps, ViewStyle>(View, {
  ...globalStyles.absoluteFill,
  backgroundColor: '#F8F8F880',
});
