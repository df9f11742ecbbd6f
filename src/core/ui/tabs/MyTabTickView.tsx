/*
 * Shows a tab strip as bordered chips. `MyTabTickView` leaves selection, scrolling and presses to
 * `MyTabView` and passes it a `renderTab` that draws a `TabTickItem` for each tab. The chip keeps
 * no state: it is redrawn with the `isSelected` that the strip works out.
 */
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { FontSizes, normalize, SCREEN_WIDTH, Spacing } from '../sizes';
import { MyText } from '../text/MyText';
import { useCustomTheme } from '../theme/useCustomTheme';
import { MyTabView, type MyTabViewProps, type Tab } from './MyTabView';

interface TabTickItemProps {
  title?: string;
  isSelected?: boolean;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  businessId?: string | number;
  borderColor?: string;
}

/**
 * The tick is drawn in an 18 × 18 view box, so its paths scale along with this size.
 */
const FLAG_SIZE = normalize(18);

/** A chip; the selected one has a tick in its corner. */
export function TabTickItem({ title, isSelected, style, titleStyle, businessId, borderColor }: TabTickItemProps) {
  const { color } = useCustomTheme(businessId);
  // An empty `borderColor` falls back to the primary colour too. The accent colours both the
  // border and the corner behind the tick, and shows only on a selected chip.
  const accent = borderColor || color.primary;
  return (
    <View
      style={[
        {
          width: '100%',
          borderWidth: normalize(1),
          borderRadius: normalize(4),
          paddingHorizontal: Spacing.xsm,
          justifyContent: 'center',
          overflow: 'hidden',
          borderColor: isSelected ? accent : color.background.secondary,
          backgroundColor: isSelected ? 'white' : color.background.secondary,
        },
        style,
      ]}
    >
      <MyText
        numberOfLines={1}
        style={[
          {
            fontSize: FontSizes.xxs,
            textAlign: 'center',
            minHeight: normalize(36),
            lineHeight: normalize(36),
            paddingBottom: 0,
          },
          titleStyle,
        ]}
      >
        {title}
      </MyText>
      {isSelected && (
        <Svg width={FLAG_SIZE} height={FLAG_SIZE} viewBox="0 0 18 18" style={[styles.corner]}>
          <Path d="M0 0H18L0 18Z" fill={accent} />
          <Path d="M3 6l2 2 4-4.5" stroke={color.primaryContrast} strokeWidth={1.6} strokeLinecap="round" fill="none" />
        </Svg>
      )}
    </View>
  );
}

interface TabTickViewProps<T extends Tab> extends MyTabViewProps<T> {
  businessId?: string | number;
  /**
   * Set the margin here rather than in `style`: the default width is computed from this value
   * alone.
   */
  marginHorizontal?: number;
}

/** Tabs as chips, in the colours of a business. */
export function MyTabTickView<T extends Tab>(props: TabTickViewProps<T>) {
  // The chips share what the margins leave: a window 375 wide with margins of 16 gives 343, and
  // three fixed tabs with gaps of 8 get (343 - 16) / 3 = 109 each. `textStyle` is taken out
  // because `renderTab` replaces the default tab that would have used it.
  const { businessId, marginHorizontal = Spacing.md, width, style, textStyle, ...tabProps } = props;
  return (
    <MyTabView
      {...tabProps}
      style={[{ marginHorizontal }, style]}
      distinctTab={false}
      showIndicator={false}
      width={width ?? SCREEN_WIDTH - 2 * marginHorizontal}
      tabSpacing={Spacing.xs}
      renderTab={(tab, isSelected) => (
        <TabTickItem
          title={tab.name}
          isSelected={isSelected}
          businessId={businessId}
          titleStyle={[{ fontSize: FontSizes.sm }, textStyle]}
        />
      )}
    />
  );
}

const styles = StyleSheet.create({ corner: { position: 'absolute', top: 0, start: 0 } });
