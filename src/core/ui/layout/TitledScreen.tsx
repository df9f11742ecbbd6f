import type { ReactNode } from 'react';
import { MyHeader, type MyHeaderProps } from '../headers/MyHeader';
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
      <MyHeader {...header} needShortenTitle={false} />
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
