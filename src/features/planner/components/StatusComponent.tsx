/*
 * Draws a list of statuses as overlapping arrows in a sideways scroller, with an optional reopen
 * button at the end. It first settles which list to show, the one in the store or the one passed
 * in, and finds the current step in it by id. `stepColors` then gives the colours for each step,
 * and `Point` draws the tip that covers the start of the next one. The component keeps no state of
 * its own: a tap only reports the step to the parent.
 */
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import Svg, { Polygon } from 'react-native-svg';
import { useStore } from 'zustand';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PlannerStatus } from '@/core/network/answers/planner';
import { MyPressable, MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { ButtonSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { selectStatuses, vereriziStore } from '../data/vereriziStore';
import { shortTitleOf, stepColors } from '../functions/statusList';

interface StatusComponentProps {
  statuses?: readonly PlannerStatus[] | null;
  /** The id of the current status. */
  status?: string | null;
  /**
   * Without this handler every step is disabled, and the row is only a display.
   */
  onStepChange?: (step: PlannerStatus) => void;
  /** Ignores a tap on the current step. */
  needCheckLikeId?: boolean;
  needShowReOpen?: boolean;
  onReopenTaskEvent?: () => void;
  isShortTitle?: boolean;
  /** One's own task shows the list in the store, which may be newer than the task's. */
  isMeCreate?: boolean;
  /** Always shows `statuses`. */
  isPreview?: boolean;
  style?: StyleProp<ViewStyle>;
  stepStyle?: StyleProp<ViewStyle>;
  stepTitleStyle?: StyleProp<TextStyle>;
  /**
   * Sets the height of the boxes as well as the points, so the two always match. The default is 30
   * for short titles and 40 otherwise, both normalized.
   */
  heightTriangle?: number;
}

/** The widths of a step's point and of its white edge. The next step begins under both. */
const POINT = normalize(8);
const EDGE = normalize(2);

/** The white edge keeps two steps of one colour apart. */
function Point({ height, fill }: { height: number; fill: string }) {
  const { color } = useTheme();
  // A bar `left` wide that ends in a tip `POINT` further right, at half the height. If `POINT`
  // were 8 and `EDGE` 2, the edge's tip would be at x = 11, which is the full width of the
  // drawing, and the fill's at x = 9. The fill is drawn second, so a band 2 wide stays visible.
  const triangle = (left: number) => `0,0 ${left},0 ${left + POINT},${height / 2} ${left},${height} 0,${height}`;
  return (
    <Svg width={POINT + EDGE + 1} height={height} style={[styles.point]}>
      <Polygon points={triangle(EDGE + 1)} fill={color.interface[0]} />
      <Polygon points={triangle(1)} fill={fill} />
    </Svg>
  );
}

function ReopenButton({ onPress }: { onPress?: () => void }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <MyTouchableOpacity
      onPress={() => onPress?.()}
      style={[styles.reopen, { backgroundColor: color.interface[0], borderColor: color.text[80] }]}
    >
      <RotateCcw size={normalize(16)} color={color.text[80]} />
      <MyTextMediumSm>{t('btn_vererizi_status_reopen')}</MyTextMediumSm>
    </MyTouchableOpacity>
  );
}

/** A task's statuses as a row of arrows, coloured up to the current one. */
export function StatusComponent(props: StatusComponentProps) {
  // Both defaults are true, so a caller that leaves out `isMeCreate` gets the list from the store
  // whenever that isn't empty.
  const { onStepChange, needCheckLikeId = true, isShortTitle, isMeCreate = true, isPreview } = props;
  const own = useStore(vereriziStore, selectStatuses);
  const statuses = !isPreview && isMeCreate && own.length > 0 ? own : (props.statuses ?? []);
  // This is -1 when the chosen list doesn't contain the id. No step is then marked as current, and
  // `stepColors` is given the -1.
  const current = statuses.findIndex(({ id }) => id === props.status);
  const height = props.heightTriangle ?? normalize(isShortTitle ? 30 : 40);
  const Title = isShortTitle ? MyTextMediumXs : MyTextMediumSm;

  const steps = statuses.map((step, index) => {
    const { fill, title } = stepColors(statuses, index, current);
    const label = isShortTitle ? shortTitleOf(step) : step.name;
    // With step 1 current, steps 0 and 2 can be pressed, and step 1 only if `needCheckLikeId` is
    // false.
    const canPress = !!onStepChange && (index !== current || !needCheckLikeId);
    // The stacking order falls from left to right: four steps get 4, 3, 2 and 1. Otherwise a later
    // step would cover the point of the one before it.
    return (
      <MyPressable
        key={step.id}
        // Whoever presses by voice says what they see.
        aria-label={isShortTitle ? `${label}: ${step.name ?? ''}` : undefined}
        aria-current={index === current ? 'step' : undefined}
        disabled={!canPress}
        onPress={() => onStepChange?.(step)}
        style={[styles.step, { zIndex: statuses.length - index }, index > 0 && styles.tucked]}
      >
        <View style={[styles.box, { height, backgroundColor: fill }, index > 0 && styles.tuckedBox, props.stepStyle]}>
          <Title autolink={false} numberOfLines={1} style={[styles.title, { color: title }, props.stepTitleStyle]}>
            {label}
          </Title>
        </View>
        <Point height={height} fill={fill} />
      </MyPressable>
    );
  });

  return (
    <View style={[styles.frame, props.style]}>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
        {steps}
        {props.needShowReOpen && <ReopenButton onPress={props.onReopenTaskEvent} />}
      </ScrollView>
    </View>
  );
}

/**
 * `tucked` pulls a step back by `POINT + EDGE`, and `tuckedBox` adds the same amount to its
 * padding, so the label starts clear of the point above it. Change the two together. The first
 * step gets neither.
 */
const styles = StyleSheet.create({
  frame: { flexShrink: 1 },
  row: { alignItems: 'center' },
  step: { flexDirection: 'row' },
  tucked: { marginLeft: -POINT - EDGE },
  box: { justifyContent: 'center', paddingLeft: Spacing.xls, paddingRight: Spacing.xxxs },
  tuckedBox: { paddingLeft: POINT + EDGE + Spacing.xxs },
  // Overlaps the box by a pixel, or a seam shows between them.
  point: { marginLeft: -1 },
  title: { marginTop: 0, paddingBottom: 0, maxWidth: normalize(200) },
  reopen: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    height: ButtonSize.sm,
    marginLeft: Spacing.xs,
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderRadius: ButtonSize.sm / 2,
  },
});
