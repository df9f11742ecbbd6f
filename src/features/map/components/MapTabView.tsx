/*
 * Draws a strip of tabs and sends touches and the space key through the same `press`. With
 * `animatedChangeTab` the strip keeps the active index itself and `MovingFace` animates the
 * change. Without it the index stays as it began, `StillFace` draws the tabs and a press is only
 * reported to the parent.
 */
import { Fragment, useState, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { TransitionView } from '@/core/ui/layout/TransitionView';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

export interface MapTab {
  /**
   * Serves as the React key, so it must be unique within the strip. The callbacks get the index
   * instead.
   */
  key: string | number;
  /**
   * Also the spoken name of the tab, which matters while only its icon is seen.
   */
  label: string;
  iconActive: ReactNode;
  iconInactive: ReactNode;
}

interface MapTabViewProps {
  tabs: readonly MapTab[];
  /**
   * Read at the first render only: a later change doesn't move the selection.
   */
  initTabIndex?: number;
  /** False where a press leads to another screen: the active tab then stays. */
  animatedChangeTab?: boolean;
  /** Called before `onTabChange`, and only if the strip keeps the selection itself. */
  onTabSelected?: (index: number) => void;
  /**
   * Without `animatedChangeTab` it is called for the active tab too.
   */
  onTabChange?: (index: number) => void;
  style?: StyleProp<ViewStyle>;
  styleTab?: StyleProp<ViewStyle>;
}

/**
 * In milliseconds. It is also the label's delay on opening, so a tab is fully open after 300 + 300
 * = 600.
 */
const DURATION = 300;
/**
 * The least width of a label, and the width assumed until the real one is measured.
 */
const LABEL_WIDTH = normalize(64);
/**
 * A label that needs more than this is cut, as it has one line.
 */
const LONGEST_LABEL = normalize(120);

interface TabFaceProps {
  tab: MapTab;
  isActive: boolean;
}

/** In a strip whose active tab never changes, only what is seen is rendered. */
function StillFace({ tab, isActive }: TabFaceProps) {
  const { color } = useTheme();
  // The strip's own ground already lies behind an inactive tab, so the icon is enough.
  if (!isActive) return tab.iconInactive;
  return (
    <>
      <View style={[styles.ground, { backgroundColor: color.primary }]} />
      <View>{tab.iconActive}</View>
      <MyTextMediumXs
        numberOfLines={1}
        style={[styles.text, { maxWidth: LONGEST_LABEL, color: color.primaryContrast }]}
      >
        {tab.label}
      </MyTextMediumXs>
    </>
  );
}

/** The label opens once the tab has filled with colour, and closes at once. */
function MovingFace({ tab, isActive }: TabFaceProps) {
  const { color } = useTheme();
  // The measured width is rounded up: 70.2 becomes 71, as 70 would be too narrow for the text.
  const [labelWidth, setLabelWidth] = useState(LABEL_WIDTH);
  // Both icons stay mounted so that one can fade into the other. The inactive one lies absolutely
  // over the active one, which alone gives the box its size.
  const icon = (isShown: boolean, drawing: ReactNode, position?: ViewStyle) => (
    <TransitionView property="opacity" duration={DURATION} style={{ ...position, opacity: isShown ? 1 : 0 }}>
      {drawing}
    </TransitionView>
  );
  return (
    <>
      <TransitionView
        property="backgroundColor"
        duration={DURATION}
        style={{ ...styles.ground, backgroundColor: isActive ? color.primary : color.interface[0] }}
      />
      <View>
        {icon(isActive, tab.iconActive)}
        {icon(!isActive, tab.iconInactive, globalStyles.absoluteFill)}
      </View>
      <TransitionView
        property="width"
        duration={DURATION}
        delay={isActive ? DURATION : 0}
        style={{ ...styles.label, width: isActive ? labelWidth : 0 }}
      >
        {/* As wide as any label, so that the closed strip can tell how wide this one will be. */}
        <View style={styles.room}>
          <MyTextMediumXs
            numberOfLines={1}
            onLayout={({ nativeEvent }) => setLabelWidth(Math.ceil(nativeEvent.layout.width))}
            style={[styles.text, { color: color.primaryContrast }]}
          >
            {tab.label}
          </MyTextMediumXs>
        </View>
      </TransitionView>
    </>
  );
}

/** A pill of tabs. The active one shows its label, the others only their icon. */
export function MapTabView(props: MapTabViewProps) {
  const { tabs, initTabIndex = 0, animatedChangeTab = true } = props;
  const { color } = useTheme();
  const [active, setActive] = useState(initTabIndex);
  const line = color.interface[30];
  // If the prop changes while the strip is shown, the component type changes too, so React mounts
  // the faces anew and measured widths are lost.
  const Face = animatedChangeTab ? MovingFace : StillFace;

  // With tab 0 active in an animated strip, a press on 2 selects it and calls `onTabSelected(2)`,
  // then `onTabChange(2)`; a press on 0 does nothing. In a still strip a press on 0 calls
  // `onTabChange(0)`.
  function press(index: number) {
    if (animatedChangeTab) {
      if (index === active) return;
      setActive(index);
      props.onTabSelected?.(index);
    }
    props.onTabChange?.(index);
  }

  // A separator is coloured only if neither neighbour is active. With four tabs and tab 1 active,
  // the lines before 1 and 2 stay without colour and the one before 3 has it. The uncoloured ones
  // keep their width, so the tabs don't shift.
  return (
    <View
      role="tablist"
      style={[styles.strip, { borderColor: line, backgroundColor: color.interface[0] }, props.style]}
    >
      {tabs.map((tab, index) => (
        <Fragment key={tab.key}>
          {index > 0 && (
            <View
              style={[
                styles.separator,
                index !== active && index - 1 !== active && { backgroundColor: color.interface[40] },
              ]}
            />
          )}
          <MyTouchableOpacity
            role="tab"
            aria-label={tab.label}
            aria-selected={index === active}
            onPress={() => press(index)}
            {...spaceKey(() => press(index))}
            style={[styles.tab, props.styleTab]}
          >
            <Face tab={tab} isActive={index === active} />
          </MyTouchableOpacity>
        </Fragment>
      ))}
    </View>
  );
}

/**
 * `flex-start` in `room` matters: a stretched text would always measure as wide as the room, and
 * each label would open to the longest width.
 */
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
    height: '100%',
    minWidth: normalize(40),
    paddingHorizontal: Spacing.sm,
  },
  ground: { ...globalStyles.absoluteFill, borderRadius: normalize(18) },
  label: { overflow: 'hidden' },
  room: { width: LONGEST_LABEL, alignItems: 'flex-start' },
  text: { minWidth: LABEL_WIDTH, paddingStart: Spacing.xxs, textAlign: 'center' },
  separator: { width: 1, height: normalize(16) },
});
