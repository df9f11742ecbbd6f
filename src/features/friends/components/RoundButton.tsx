/*
 * Gives an icon button a fixed round shape, with a label for screen readers because the icon has
 * no text.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';

interface RoundButtonProps {
  /** What it does, and for whom. */
  label: string;
  icon: ReactNode;
  /**
   * Without it the button has no fill of its own.
   */
  background?: string;
  onPress?: () => void;
}

/** A button beside a person. */
export const RoundButton = ({ label, icon, background, onPress }: RoundButtonProps) => (
  <MyIconButton
    aria-label={label}
    icon={icon}
    style={[styles.button, { backgroundColor: background }]}
    onPress={onPress}
  />
);

/**
 * Half of this is the corner radius, which turns the square into a circle.
 */
const SIZE = normalize(36);

const styles = StyleSheet.create({
  button: { ...globalStyles.center, width: SIZE, height: SIZE, borderRadius: SIZE / 2 },
});
