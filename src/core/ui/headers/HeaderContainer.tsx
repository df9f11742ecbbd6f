import { StyleSheet, View } from 'react-native';
import type { ViewProps, ViewStyle } from 'react-native';
import { styled } from '../layout/styled';
import { HeaderSize, Spacing } from '../sizes';

/** The header bar. Its side slots are above the title where they overlap. */
export const HeaderContainer = styled<ViewProps, ViewStyle, { hideLine?: boolean }>(
  View,
  ({ color }, { hideLine }) => ({
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    width: '100%',
    height: HeaderSize,
    borderBottomWidth: hideLine ? 0 : 1,
    borderBottomColor: color.line,
  }),
);

export const headerStyles = StyleSheet.create({
  leftComponentStyle: { position: 'absolute', start: Spacing.md },
  rightComponentStyle: { position: 'absolute', end: Spacing.md },
});
