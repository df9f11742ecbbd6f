import { View } from 'react-native';
import type { ViewProps, ViewStyle } from 'react-native';
import { styled } from '../layout/styled';
import { normalize, Spacing } from '../sizes';

/** The row of buttons at the lower edge of a form or dialog. */
export const ButtonBar = styled<ViewProps, ViewStyle, { showTopLine?: boolean }>(
  View,
  ({ color }, { showTopLine = true }) => ({
    flexDirection: 'row',
    gap: Spacing.md,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
    borderColor: color.line,
    borderTopWidth: showTopLine ? normalize(1) : 0,
  }),
);
