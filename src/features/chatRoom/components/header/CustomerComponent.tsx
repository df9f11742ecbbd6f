/*
 * Floats a panel over the conversation with the post that the chat is about and, for staff, the
 * customer's name and phone number. The group supplies the post, and the shared member list tells
 * both whether the user is staff and who the customer is. If there is neither a post nor a
 * customer, nothing is drawn. The one piece of state is whether the card is open, and the round
 * button stays visible to open it again.
 */
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Info from 'lucide-react-native/icons/info';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { formatPhone } from '@/core/utils/phone';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { isMemberOwner } from '@/features/chat/functions/memberRoles';
import { getNameDisplay } from '@/features/chat/functions/names';
import { useChatGroup } from '@/features/chat/hooks/useChatContext';
import { useProfile } from '@/features/friends/hooks/useProfile';
import { PostStickerTag } from '@/features/map/components/PostStickerTag';
import { PostStickerSize } from '@/features/map/constants/postStickerSize';
import { getAskedPost, type AskedPost } from '../../functions/groupData';
import { useSharedMembers } from '../../hooks/useSharedMembers';

/**
 * Compares by the user's original id alone. A member without user data hands undefined to isMe, as
 * there is no fallback to the member id here.
 */
const isMyself = ({ user }: GroupMember) => isMe(user?.original_id);

/**
 * Shows the post's first file as its picture, one line of its text and its stickers. A press opens
 * the post's own screen. Files and stickers may be missing, and ErrorImageDefault is handed to the
 * image for when it fails.
 */
const PostBlock = ({ post }: { post: AskedPost }) => (
  <MyTouchableOpacity
    onPress={() => navigate(ScreenConstant.MAP_POST_DETAIL_SCREEN, { postId: post.id })}
    style={styles.row}
  >
    <MyImage
      source={getPhotoUrl(post.files?.[0]?.file_data?.url)}
      childrenError={<ErrorImageDefault />}
      containerStyle={styles.picture}
    />
    <View style={globalStyles.fill}>
      <MyTextSm autolink={false} enableScaleFont numberOfLines={1}>
        {post.content}
      </MyTextSm>
      <View style={styles.row}>
        {post.stickers?.map(({ sticker_key }) => (
          <PostStickerTag key={sticker_key} stickerType={sticker_key} stickerSize={PostStickerSize.SMALL} />
        ))}
      </View>
    </View>
  </MyTouchableOpacity>
);

/**
 * A component of its own, so that the profile is looked up just when there is a customer to show.
 * As a hook, useProfile couldn't be called conditionally in the panel itself.
 */
function CustomerDetails({ customer }: { customer: GroupMember }) {
  const { t } = useTranslation();
  // The profile may not be there yet. The phone number then comes from the member's user data, and
  // so it does when the profile's number is an empty string, since the choice is made with || and
  // not with ??.
  const { profile } = useProfile(customer.member_id);
  return (
    <View>
      <MyTextSm autolink={false} numberOfLines={2}>
        {t('title_business_chat_customer_info_name').format(getNameDisplay(customer))}
      </MyTextSm>
      <MyTextSm autolink={false} selectable>
        {t('title_business_chat_customer_info_phone').format(formatPhone(profile?.phone || customer.user?.phone))}
      </MyTextSm>
    </View>
  );
}

/** Tells staff who the customer is, and everybody which post the chat is about. It floats over the list. */
export function CustomerComponent({ groupId }: { groupId: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // These members serve two questions below: whether the user's own entry is marked as staff, and
  // which entry is the owner.
  const members = useSharedMembers(groupId);
  const { group, isOpenChat } = useChatGroup();
  const post = getAskedPost(group);
  // The card starts open, so the details are seen without a press. The round button toggles it,
  // while the row at the card's foot can just close it.
  const [isOpen, setIsOpen] = useState(true);

  // An open chat marks members as staff too, but its owner is nobody's customer.
  const isStaff = !isOpenChat && members.some(member => member.is_staff && isMyself(member));
  // The customer is the first owner who isn't the user. For somebody who isn't staff it stays
  // undefined, and likewise for staff who own the chat themselves, so their panel depends on the
  // post alone.
  const customer = isStaff ? members.find(member => isMemberOwner(member.role) && !isMyself(member)) : undefined;
  // Returns after the hooks have run, so their order stays the same when a post or a customer
  // turns up later.
  if (!customer && !post) return null;

  // With box-none the container itself takes no touches, just its children do. The container spans
  // the full width, so otherwise the empty space around the button and the card would block the
  // list beneath it.
  return (
    <View pointerEvents="box-none" style={styles.floating}>
      <MyTouchableOpacity
        aria-label={t('label_chat_customer_info')}
        aria-expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
        style={[styles.info, { backgroundColor: color.interface[0] }]}
      >
        <Info size={normalize(20)} color={color.primary} />
      </MyTouchableOpacity>
      {isOpen && (
        <View style={[styles.card, { backgroundColor: color.secondaryLight }]}>
          {post && <PostBlock post={post} />}
          {customer && <CustomerDetails customer={customer} />}
          <MyTouchableOpacity onPress={() => setIsOpen(false)} style={[styles.row, styles.collapse]}>
            <MyTextXs>{t('title_business_chat_customer_info_collapse')}</MyTextXs>
            <ChevronUp size={normalize(16)} color={color.text[80]} />
          </MyTouchableOpacity>
        </View>
      )}
    </View>
  );
}

/**
 * A top of 100% places the panel right below its parent's lower edge, outside the layout flow, so
 * opening or closing the card doesn't push the messages around. The card fills the width beside
 * the button, and flex-start keeps the button at the top however tall the card grows.
 */
const styles = StyleSheet.create({
  floating: {
    position: 'absolute',
    top: '100%',
    start: 0,
    end: 0,
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: Spacing.xs,
    padding: Spacing.xs,
  },
  info: {
    ...globalStyles.center,
    ...globalStyles.shadow,
    width: normalize(34),
    height: normalize(34),
    borderRadius: normalize(17),
  },
  card: {
    ...globalStyles.shadow,
    flex: 1,
    gap: Spacing.xls,
    borderRadius: normalize(12),
    paddingHorizontal: Spacing.sm,
    paddingTop: Spacing.sm,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  picture: { width: normalize(40), height: normalize(40), borderRadius: normalize(6), overflow: 'hidden' },
  collapse: { justifyContent: 'center', gap: Spacing.xxs, paddingVertical: Spacing.xls },
});
