import CalendarHeart from 'lucide-react-native/icons/calendar-heart';
import ListTodo from 'lucide-react-native/icons/list-todo';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import {
  getPositionAbsoluteButton,
  setPositionAbsoluteButton,
  type Point,
  type PositionAbsoluteButtonType,
} from '@/core/storage/settings';
import { CalendarEventType } from '@/core/storage/tables/taskValues';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import { within } from '../functions/buttonPlace';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    /* Where a create button has been left, for the others of its kind. */
    BUTTON_TYPE_TASK: Point;
    BUTTON_TYPE_EVENT: Point;
  }
}

interface CreateTaskEventComponentProps {
  /** Each kind has a place of its own. */
  buttonType: Extract<PositionAbsoluteButtonType, 'BUTTON_TYPE_TASK' | 'BUTTON_TYPE_EVENT'>;
  onPressed: (type: typeof CalendarEventType.TASK | typeof CalendarEventType.EVENT) => void;
  /** The height of what the buttons must not cover at first, at the bottom of the screen. */
  bottomBar?: number;
}

/** White would be hard to read on the half transparent buttons. */
const INK = '#4A0A22';
/** In points. A shorter movement is a tap. */
const DRAG_STARTS = 5;
/** In milliseconds. A browser ends a drag with a click on what lies under it. */
const CLICK_TIME = 100;

interface DragHandlers {
  onStart: () => void;
  /** Gets the way since the last call. */
  onMove: (x: number, y: number) => void;
  onEnd: () => void;
}

const dragAnywhere = ({ onStart, onMove, onEnd }: DragHandlers) =>
  Gesture.Pan()
    .runOnJS(true)
    .activeOffsetX([-DRAG_STARTS, DRAG_STARTS])
    .activeOffsetY([-DRAG_STARTS, DRAG_STARTS])
    .onStart(onStart)
    .onChange(({ changeX, changeY }) => onMove(changeX, changeY))
    .onEnd(onEnd);

/** The floating buttons that create a task or a dated event. They can be dragged out of the way. */
export function CreateTaskEventComponent({ buttonType, onPressed, bottomBar = 0 }: CreateTaskEventComponentProps) {
  const { t } = useTranslation();
  const { width, height } = useWindowInfo();
  const { bottom } = useSafeAreaInsets();
  const [place, setPlace] = useState(
    () =>
      getPositionAbsoluteButton(buttonType) ?? {
        x: width - normalize(205),
        y: height - bottom - normalize(120) - bottomBar,
      },
  );
  // The window may have been larger when the place was stored.
  const limit = { x: width - normalize(150), y: height - normalize(120) };
  const shown = within(place, limit);
  const emitter = useEmitter(buttonType, setPlace);

  /** Stays set for a moment after the release. */
  const [isDragged, setIsDragged] = useState(false);
  const drag = dragAnywhere({
    onStart: () => setIsDragged(true),
    onMove: (x, y) => setPlace(before => ({ x: before.x + x, y: before.y + y })),
    onEnd() {
      setTimeout(() => setIsDragged(false), CLICK_TIME);
      setPlace(shown);
      setPositionAbsoluteButton(buttonType, shown.x, shown.y);
      emitter.emit(buttonType, shown);
    },
  });

  const kinds = [
    { type: CalendarEventType.TASK, label: t('btn_vererizi_add_task_create'), Icon: ListTodo },
    { type: CalendarEventType.EVENT, label: t('btn_vererizi_add_event_create'), Icon: CalendarHeart },
  ] as const;

  return (
    <GestureDetector gesture={drag}>
      <View style={[styles.group, { transform: [{ translateX: shown.x }, { translateY: shown.y }] }]}>
        {kinds.map(({ type, label, Icon }) => (
          <MyTouchableOpacity
            key={type}
            aria-label={label}
            onPress={() => !isDragged && onPressed(type)}
            style={styles.button}
          >
            <Icon size={normalize(20)} color={INK} />
            <MyTextBold autolink={false} numberOfLines={2} style={styles.label}>
              {label}
            </MyTextBold>
          </MyTouchableOpacity>
        ))}
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  group: { position: 'absolute', top: 0, left: 0, flexDirection: 'row', gap: Spacing.xl },
  button: {
    width: normalize(60),
    height: normalize(60),
    borderRadius: normalize(30),
    backgroundColor: 'rgba(232, 63, 109, 0.7)',
    ...globalStyles.center,
  },
  label: {
    marginTop: 0,
    paddingBottom: 0,
    maxWidth: normalize(54),
    textAlign: 'center',
    color: INK,
    fontSize: normalize(11),
    lineHeight: normalize(13),
  },
});
