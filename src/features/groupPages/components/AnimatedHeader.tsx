import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import Settings from 'lucide-react-native/icons/settings';
import Share2 from 'lucide-react-native/icons/share-2';
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { Extrapolation, interpolate, useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { Spacing } from '@/core/ui/sizes';
import { BANNER_HEIGHT, HEADER_HEIGHT } from '@/features/chat/components/roomSizes';
import { onShareGroup } from '@/features/chat/data/sharing/shareChats';
import { isNormalGroup, isOpenChatGroup, isPersonalGroup } from '@/features/chat/functions/groupKind';
import type { DraftGroup } from '@/features/chat/hooks/useGroup';
import { useAdmin } from '@/features/chat/hooks/useMembers';
import type { TabType } from '../constants/TabType';
import { HeaderTabComponent } from './HeaderTabComponent';
import { RoundIconButton } from './RoundIconButton';

interface AnimatedHeaderProps {
  group?: DraftGroup;
  /** The page's scroll offset. The background fades in while the cover scrolls away. */
  scrollY?: SharedValue<number>;
  /** Keeps the background opaque. */
  disableAnimated?: boolean;
  tabIndex: TabType;
  /** Replaces the share and settings buttons. */
  renderRightComponent?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

function share(group: DraftGroup | undefined) {
  if (!group || !isOpenChatGroup(group)) return void onShareGroup(group, true);
  openModal(ModalName.SHARE_MESSAGE_SHEET, {
    link: group.info?.share_link ?? undefined,
    folderId: group.parent_id ?? undefined,
    otherApp: true,
  });
}

function DefaultButtons({ group }: Pick<AnimatedHeaderProps, 'group'>) {
  const { t } = useTranslation();
  const { isAdmin } = useAdmin(group?.id);
  return (
    <View style={styles.side}>
      {!isPersonalGroup(group) && (
        <RoundIconButton icon={Share2} label={t('label_group_share')} onPress={() => share(group)} />
      )}
      {group && isAdmin && !isNormalGroup(group) && (
        <RoundIconButton
          icon={Settings}
          label={t('title_setting_open_chat')}
          onPress={() => navigate(ScreenConstant.SETTING_OPEN_CHAT_SCREEN, { groupId: group.id })}
        />
      )}
    </View>
  );
}

/** The header of a group's three pages. It lies over the page, `HEADER_HEIGHT` high with the status bar. */
export function AnimatedHeader(props: AnimatedHeaderProps) {
  const { scrollY, disableAnimated = false } = props;
  const { t } = useTranslation();
  const { top } = useSafeAreaInsets();
  const background = useAnimatedStyle(() => {
    const scrolled = interpolate(scrollY?.get() ?? 0, [0, BANNER_HEIGHT], [0, 1], Extrapolation.CLAMP);
    // A very small number would be written with an exponent, which is no colour.
    return { backgroundColor: `rgba(255,255,255,${disableAnimated ? 1 : scrolled.toFixed(3)})` };
  });
  return (
    <Animated.View style={[styles.header, { paddingTop: top }, background, props.style]}>
      <View style={styles.side}>
        <RoundIconButton icon={ArrowLeft} label={t('label_app_back')} onPress={goBack} />
        <HeaderTabComponent tabIndex={props.tabIndex} />
      </View>
      {props.renderRightComponent ?? <DefaultButtons group={props.group} />}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    top: 0,
    zIndex: 10,
    width: '100%',
    height: HEADER_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: Spacing.sm,
  },
  side: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
});
