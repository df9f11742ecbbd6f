import { useState } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { Backdrop, ModalFrame, MyStatusBarModal } from '@/core/ui/modals/ModalFrame';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { globalVariable } from '@/core/utils/globalVariable';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import { SUPPORTED_EMOJI } from '@/features/chat/constants/roomParts';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { ACTION_ICONS } from '../components/actionIcons';
import { MessageActionType } from '../constants/messageActionType';
import { ACTION_TEXTS, actionsOfRow, type OfferedAction } from '../functions/messageActions';
import { getPopupPlace } from '../functions/popupPlace';
import { inColor } from '../functions/reactionSummary';
import { isUnsent } from '../functions/rowRules';
import { useIsBookmarked } from '../hooks/useMessageBookMark';
import type { RoomTraits } from '../hooks/useRoomTraits';

interface MessageOptionsProps {
  visible?: boolean;
  /** The row's top and size in the window, and a picture of it. */
  pageOffsetY: number;
  width: number;
  height: number;
  uri: string;
  isSchedule: boolean;
  isMySide: boolean;
  message: ChatMessage;
  room: RoomTraits;
  callback: (action: MessageActionType) => void;
  onReact: (emoji: string) => void;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    MyMessageOptionsPopup: MessageOptionsProps;
  }
}

const CUT_HEIGHT = 200;
const REACTIONS_HEIGHT = normalize(44);

const close = () => closeModal(ModalName.MESSAGE_OPTIONS_POPUP);

function MenuRow({ action, onPress }: { action: OfferedAction; onPress: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const Icon = ACTION_ICONS[action];
  const isDestructive = action === MessageActionType.RECALL || action === MessageActionType.DELETE;
  const ink = isDestructive ? color.accents.primary : color.text[80];
  return (
    <MyTouchableOpacity onPress={onPress} style={styles.menuRow}>
      <Icon size={normalize(18)} color={ink} strokeWidth={1.75} />
      <MyTextSm numberOfLines={2} style={[styles.menuText, { color: ink }]}>
        {t(ACTION_TEXTS[action])}
      </MyTextSm>
    </MyTouchableOpacity>
  );
}

const ReactionsBar = ({ onReact }: { onReact: (emoji: string) => void }) => (
  <View style={styles.reactions}>
    {SUPPORTED_EMOJI.map(emoji => (
      <MyTouchableOpacity key={emoji} hitSlop={hitSlop} onPress={() => onReact(emoji)}>
        <MyText style={styles.emoji}>{inColor(emoji)}</MyText>
      </MyTouchableOpacity>
    ))}
  </View>
);

/** A picture of a message, lifted above the dimmed room, with the quick reactions and the message's menu. */
export function MyMessageOptionsPopup(props: MessageOptionsProps) {
  const { visible, pageOffsetY, width, height, uri, isMySide, message } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  const windowHeight = useWindowInfo().height;
  const [contentHeight, setContentHeight] = useState(0);
  // Read once, so that the entry doesn't change while the popup fades out.
  const [isBookmarked] = useState(useIsBookmarked(message.group_id, message.message_id));
  const actions = actionsOfRow(props, props.room, isBookmarked);
  const topInset = globalVariable.insets.top;
  const { isReversed, isCut, top } = getPopupPlace({
    windowHeight,
    topInset,
    y: pageOffsetY,
    height,
    contentHeight,
    gap: normalize(21),
  });
  const direction = { flexDirection: isReversed ? 'column-reverse' : 'column' } as const;

  /** Closes first: a dialog that the action opens must stay. A second press during the fade-out does nothing. */
  const choose = (run: () => void) => {
    if (!visible) return;
    close();
    run();
  };

  return (
    <ModalFrame visible={visible} onClose={close} label={t('label_message_options')}>
      <MyStatusBarModal isDarker />
      <Backdrop onPress={close} style={styles.backdrop} />
      <View
        pointerEvents="box-none"
        onLayout={({ nativeEvent }) => setContentHeight(measured => measured || nativeEvent.layout.height)}
        style={[styles.content, direction, { top, opacity: contentHeight ? 1 : 0 }]}
      >
        <View
          aria-hidden
          pointerEvents="none"
          style={[
            styles.picture,
            { width, height: isCut ? CUT_HEIGHT : height, backgroundColor: color.chat.background },
          ]}
        >
          <Image source={{ uri }} style={{ width, height }} />
        </View>
        <View
          pointerEvents="box-none"
          style={[styles.actions, direction, { alignSelf: isMySide ? 'flex-end' : 'flex-start' }]}
        >
          {!isUnsent(message) && <ReactionsBar onReact={emoji => choose(() => props.onReact(emoji))} />}
          <ScrollView
            bounces={false}
            style={[styles.menu, { maxHeight: windowHeight - CUT_HEIGHT - 2 * REACTIONS_HEIGHT }]}
          >
            {actions.map(action => (
              <MenuRow key={action} action={action} onPress={() => choose(() => props.callback(action))} />
            ))}
          </ScrollView>
        </View>
      </View>
    </ModalFrame>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(0,0,0,0.6)' },
  content: { position: 'absolute', left: 0, right: 0 },
  picture: { overflow: 'hidden', borderRadius: RadiusSizes.md },
  actions: { width: normalize(240), gap: Spacing.xs, marginVertical: Spacing.xs, marginHorizontal: normalize(50) },
  reactions: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    height: REACTIONS_HEIGHT,
    borderRadius: RadiusSizes.md,
    backgroundColor: 'white',
  },
  emoji: { fontSize: FontSizes.xl, marginTop: 0, paddingBottom: 0 },
  menu: { flexGrow: 0, borderRadius: normalize(10), paddingVertical: Spacing.xxs, backgroundColor: 'white' },
  menuRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: normalize(40),
    paddingHorizontal: Spacing.md,
  },
  menuText: { flex: 1 },
});
