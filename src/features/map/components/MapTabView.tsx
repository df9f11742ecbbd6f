import { Fragment, useState, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

export interface MapTab {
  key: string | number;
  label: string;
  iconActive: ReactNode;
  iconInactive: ReactNode;
}

interface MapTabViewProps {
  tabs: readonly MapTab[];
  initTabIndex?: number;
  /** False where a press leads to another screen: the active tab then stays. */
  animatedChangeTab?: boolean;
  onTabChange?: (index: number) => void;
  style?: StyleProp<ViewStyle>;
  styleTab?: StyleProp<ViewStyle>;
}

/** A pill of tabs. The active one shows its label, the others only their icon. */
export function MapTabView(props: MapTabViewProps) {
  const { tabs, initTabIndex = 0, animatedChangeTab = true } = props;
  const { color } = useTheme();
  const [active, setActive] = useState(initTabIndex);
  const line = color.interface[30];

  function press(index: number) {
    if (animatedChangeTab) setActive(index);
    props.onTabChange?.(index);
  }

  return (
    <View
      role="tablist"
      style={[styles.strip, { borderColor: line, backgroundColor: color.interface[0] }, props.style]}
    >
      {tabs.map(({ key, label, iconActive, iconInactive }, index) => (
        <Fragment key={key}>
          {index > 0 && index !== active && index - 1 !== active && (
            <View style={[styles.separator, { backgroundColor: line }]} />
          )}
          <MyTouchableOpacity
            role="tab"
            aria-label={label}
            aria-selected={index === active}
            onPress={() => press(index)}
            {...spaceKey(() => press(index))}
            style={[styles.tab, index === active && { backgroundColor: color.primary }, props.styleTab]}
          >
            {index === active ? iconActive : iconInactive}
            {index === active && (
              <MyTextMediumXs numberOfLines={1} style={[styles.label, { color: color.primaryContrast }]}>
                {label}
              </MyTextMediumXs>
            )}
          </MyTouchableOpacity>
        </Fragment>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    height: normalize(40),
    padding: Spacing.xxxs,
    borderWidth: 1,
    borderRadius: normalize(20),
  },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xxs,
    height: '100%',
    minWidth: normalize(40),
    paddingHorizontal: Spacing.sm,
    borderRadius: normalize(18),
  },
  label: { maxWidth: normalize(60) },
  separator: { width: 1, height: normalize(16) },
});
