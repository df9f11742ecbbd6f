import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { MyHeader, type MyHeaderProps } from '../headers/MyHeader';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { MySafeAreaView } from './containers';
import { MyKeyboardAvoidingView } from './formBodies';

interface TitledScreenProps extends Pick<MyHeaderProps, 'leftCustomComponent'> {
  title: string;
  children: ReactNode;
}

/** The frame of the settings: a title with the way back, and below it what the screen is about. */
export function TitledScreen({ children, ...header }: TitledScreenProps) {
  const { color } = useTheme();
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader {...header} needShortenTitle={false} titleStyle={styles.title} />
      {children}
    </MySafeAreaView>
  );
}

/** The same for what is typed: a tap beside the fields puts the keyboard away. */
export const FormScreen = ({ title, children }: TitledScreenProps) => (
  <TitledScreen title={title}>
    <MyKeyboardAvoidingView>{children}</MyKeyboardAvoidingView>
  </TitledScreen>
);

const styles = StyleSheet.create({
  // As long as there is room between the buttons at the sides, and cut behind that.
  title: { flexShrink: 1, marginHorizontal: normalize(44) },
});
