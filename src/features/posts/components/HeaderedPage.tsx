import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { MyHeader, type MyHeaderProps } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { HeaderSize, normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface HeaderedPageProps extends Pick<MyHeaderProps, 'onLeftPress'> {
  title?: string;
  /** The buttons at the header's end. */
  buttons?: ReactNode;
  /** What they take of the header's width, so that the title stays clear of them. */
  buttonsWidth?: number;
  children?: ReactNode;
}

/** A screen whose header has buttons of its own. `MyHeader` has room for one press only. */
export function HeaderedPage({ buttons, buttonsWidth = normalize(32), children, ...header }: HeaderedPageProps) {
  const { color } = useTheme();
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <View>
        <MyHeader
          {...header}
          hideRightComponent
          needShortenTitle={false}
          showTitleIcon={false}
          rightRoom={Spacing.md + buttonsWidth + Spacing.xs}
        />
        <View style={styles.buttons}>{buttons}</View>
      </View>
      {children}
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  buttons: {
    position: 'absolute',
    end: Spacing.md,
    height: HeaderSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.lg,
  },
});
