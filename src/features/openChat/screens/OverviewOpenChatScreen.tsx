/*
 * Shows a room's picture, facts and owner, and offers to join or share it. The screen reads the
 * room by the route's id and hands it to `Description` and `Joining`, which are drawn only when
 * there is one. `Joining` decides whether the button is there and enabled, and leaves the choice
 * of a profile to `useJoinButton`. The owner's row leads on to a profile screen through
 * `openProfile`.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import Share2 from 'lucide-react-native/icons/share-2';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { MemberRecord } from '@/core/network/answers/groups';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { CountryFlag } from '@/core/ui/images/CountryFlag';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { FontSizes, HeaderSize, normalize, RadiusSizes, SCREEN_HEIGHT, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMediumSm, MyTextSm, MyTextSmGray, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatNumber } from '@/core/utils/number';
import { FolderTabType } from '@/features/chat/constants/folders';
import { getNameDisplay } from '@/features/chat/functions/names';
import { countRoomMembers, getRoomOwner, isRoomFull, isRoomMember } from '@/features/chat/functions/roomMembers';
import { useGroup, type DraftGroup } from '@/features/chat/hooks/useGroup';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { RoomPicture } from '../components/RoomPicture';
import { getTopicDisplayName, getTopicIcon } from '../components/topics';
import { useJoinButton } from '../hooks/useJoinButton';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /** The room must be stored: open it with `navigationToOverviewOpenChat`. */
    [ScreenConstant.OVERVIEW_OPEN_CHAT]: { groupId: string };
  }
}

/**
 * Somebody who takes part under an anonymous profile must open as that profile and not as the
 * account behind it.
 */
function openProfile({ user, profile_id, member_id }: MemberRecord) {
  // Both conditions count: a member whose user is the default one gets the account's screen even
  // with a `profile_id`. A record without a `user` counts as not default, so its `profile_id` wins
  // if there is one; otherwise `member_id` stands in for the account's id.
  if (!user?.is_default && profile_id) push(ScreenConstant.PROFILE_SCREEN2, { profileId: profile_id });
  else push(ScreenConstant.PROFILE_SCREEN, { userId: user?.id ?? member_id });
}

/**
 * The texts that come from the room or its owner all turn `autolink` off, as they are written by
 * people and not by the app. Keep that for any new one.
 */
function Description({ room }: { room: DraftGroup }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { info } = room;
  // May be missing, in which case the whole row of the owner is left out.
  const owner = getRoomOwner(room);
  // Formatted first, then passed to the translated text after the topic's name, so the order is
  // topic, members, maximum. A room with 12 members and no `max_member` passes the formatted 12
  // and 0.
  const numbers = [countRoomMembers(room), info?.max_member ?? 0].map(number => formatNumber(number));
  // The notice about anonymity appears whenever `allow_anonymous_account` isn't truthy, which
  // includes a room that has no `info`.
  return (
    <View style={styles.description}>
      <MyTextBold role="heading" autolink={false} style={{ fontSize: FontSizes.xl }}>
        {room.name}
      </MyTextBold>
      <View style={styles.facts}>
        {info?.country ? (
          <>
            <CountryFlag code={info.country} width={normalize(21)} height={normalize(15)} />
            <MyTextSmGray autolink={false}>•</MyTextSmGray>
          </>
        ) : null}
        {getTopicIcon(info?.topic)}
        <MyTextSmGray autolink={false} numberOfLines={1} style={globalStyles.fill}>
          {t('title_over_view_open_chat_member').format(getTopicDisplayName(info?.topic, t), ...numbers)}
        </MyTextSmGray>
      </View>
      {owner && (
        <MyTouchableOpacity onPress={() => openProfile(owner)} style={styles.owner}>
          <MyAvatar source={getUserAvatar(owner.user)} size={normalize(32)} />
          <MyTextMediumSm autolink={false} numberOfLines={1} style={globalStyles.fill}>
            {getNameDisplay(owner)}
          </MyTextMediumSm>
        </MyTouchableOpacity>
      )}
      {!info?.allow_anonymous_account && (
        <View style={[styles.notice, { backgroundColor: color.secondaryLight }]}>
          <MyTextXs>{t('title_overview_open_chat_join_chat_warning')}</MyTextXs>
        </View>
      )}
      <MyTextSm autolink={false}>{info?.description}</MyTextSm>
    </View>
  );
}

/**
 * A component of its own because `useJoinButton` needs a room's id and hooks can't be called
 * conditionally: the screen mounts this one only when the room exists.
 */
function Joining({ room }: { room: DraftGroup }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // A missing `info` becomes `false`, and the button then joins without asking for a profile, in
  // line with the notice in `Description`.
  const join = useJoinButton(room.id, !!room.info?.allow_anonymous_account);
  const isFull = isRoomFull(room);
  // The two parts are decided separately. In a full room a member sees the notice and no button,
  // and anybody else sees the notice and a disabled button. In a room with space a member sees
  // neither.
  return (
    <>
      {isFull && (
        <View style={styles.full}>
          <CircleAlert size={normalize(16)} color={color.accents.primary} />
          <MyTextSm style={{ color: color.accents.primary }}>{t('title_overview_open_chat_full')}</MyTextSm>
        </View>
      )}
      {!isRoomMember(room) && (
        <MyPrimaryBottomButton title={t('btn_overview_open_chat_join_group')} disable={isFull} onPress={join} />
      )}
    </>
  );
}

/** What an open chat is about, for somebody who may want to join it. */
export function OverviewOpenChatScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const { groupId } = useRouteParams(ScreenConstant.OVERVIEW_OPEN_CHAT);
  // Can be undefined; the header and the picture's area are drawn even then.
  const room = useGroup(groupId);
  // White in both themes, because the icons lie on the dark, half transparent discs of `round` and
  // not on the theme's background.
  const icon = { size: normalize(20), color: 'white' };
  const share = () =>
    openModal(ModalName.SHARE_MESSAGE_SHEET, { link: room?.info?.share_link ?? '', folderId: FolderTabType.OPEN_CHAT });

  // The header floats over the picture, moved down by the top inset, while the picture itself
  // reaches the screen's upper edge. `box-none` lets touches between the two buttons through to
  // the scroll view; without it the strip would block scrolling there.
  return (
    <View style={[globalStyles.fill, { backgroundColor: color.background.primary, paddingBottom: bottom }]}>
      <View pointerEvents="box-none" style={[styles.header, { top }]}>
        <MyIconButton
          aria-label={t('label_app_back')}
          icon={<ArrowLeft {...icon} />}
          onPress={goBack}
          style={styles.round}
        />
        <MyIconButton
          aria-label={t('title_share_folder')}
          icon={<Share2 {...icon} />}
          onPress={share}
          style={styles.round}
        />
      </View>
      <ScrollView>
        <RoomPicture avatar={room?.avatar} signSize={normalize(96)} style={styles.picture} />
        {room && <Description room={room} />}
      </ScrollView>
      {room && <Joining room={room} />}
    </View>
  );
}

/**
 * `round` is a circle because its radius of 17 is half its side of 34; change them together.
 * `picture` takes two fifths of the height, so 320 on a screen of 800.
 */
const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    zIndex: 1,
    left: Spacing.sm,
    right: Spacing.sm,
    height: HeaderSize,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  round: {
    ...globalStyles.center,
    width: normalize(34),
    height: normalize(34),
    borderRadius: normalize(17),
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  picture: { height: SCREEN_HEIGHT * 0.4 },
  description: { gap: Spacing.sm, padding: Spacing.md },
  facts: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xls },
  owner: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  notice: { padding: Spacing.xsm, borderRadius: RadiusSizes.md },
  full: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Spacing.xls, padding: Spacing.xs },
});
