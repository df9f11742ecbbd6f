import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { MyHeader, type MyHeaderProps } from '../headers/MyHeader';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { MySafeAreaView } from './containers';
import { MyKeyboardAvoidingView } from './formBodies';

interface TitledScreenProps extends Omit<MyHeaderProps, 'needShortenTitle' | 'titleStyle'> {
  title: string;
  children: ReactNode;
}

/** The frame of settings screens: a header with title and back button above the content. */
export function TitledScreen({ children, ...header }: TitledScreenProps) {
  const { color } = useTheme();
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader {...header} needShortenTitle={false} titleStyle={styles.title} />
      {children}
    </MySafeAreaView>
  );
}

/** A `TitledScreen` for forms: a tap outside the fields dismisses the keyboard. */
export const FormScreen = ({ title, children }: TitledScreenProps) => (
  <TitledScreen title={title}>
    <MyKeyboardAvoidingView>{children}</MyKeyboardAvoidingView>
  </TitledScreen>
);

const styles = StyleSheet.create({
  // The title takes the space between the side buttons and is truncated beyond it.
  title: { flexShrink: 1, marginHorizontal: normalize(44) },
});
