/*
 * Lists the links of a chat in day sections, each with a small picture, its texts and its address.
 * GroupLinkComponent builds rows of one link with inDaySections, and SectionedList returns each
 * row's items for MessageLinkComponent to draw. A press doesn't open the address: it leads to the
 * message that carried the link.
 */
import { StyleSheet, View } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import { MediaType } from '@/features/chat/constants/roomParts';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { inDaySections } from '../functions/daySections';
import type { LinkItem } from '../functions/sharedItems';
import { SectionedList } from './SectionedList';

/** A link's preview that leads to the message that carried it. */
export function MessageLinkComponent({
  groupId,
  item,
  messageId,
}: {
  groupId: string;
  /**
   * Only the url is shown in every case. A link without title and description is thus still a row
   * with its address.
   */
  item: LinkItem;
  /**
   * The message to open on a press, passed separately from the item.
   */
  messageId: number;
}) {
  const { color } = useTheme();
  // A null image becomes an undefined uri, as the source takes no null, and the link icon is
  // supplied for a picture that fails. The double negation turns an empty title or description
  // into false, which draws nothing; a bare string placed directly in a View is not valid in React
  // Native.
  return (
    <MyTouchableOpacity
      onPress={() => void navigateToChat({ groupId, focusMessage: messageId, focusMessageFromOutside: MediaType.LINK })}
      style={[styles.row, { borderColor: color.interface[30] }]}
    >
      <MyImage
        source={{ uri: item.image ?? undefined }}
        childrenError={<ChatIcon name="link" size={normalize(18)} color={color.interface[60]} />}
        style={[styles.picture, { backgroundColor: color.background.secondary }]}
      />
      <View style={globalStyles.fill}>
        {!!item.title && (
          <MyTextMediumSm autolink={false} numberOfLines={1}>
            {item.title}
          </MyTextMediumSm>
        )}
        {!!item.description && (
          <MyTextXsGray autolink={false} numberOfLines={2}>
            {item.description}
          </MyTextXsGray>
        )}
        <MyTextXs autolink={false} numberOfLines={2} style={{ color: color.primary }}>
          {item.url}
        </MyTextXs>
      </View>
    </MyTouchableOpacity>
  );
}

interface GroupLinkProps {
  groupId: string;
  linkMessages: readonly LinkItem[];
  onRefresh?: () => void;
}

/** The links of a chat, by day. */
export const GroupLinkComponent = ({ groupId, linkMessages, onRefresh }: GroupLinkProps) => (
  <SectionedList
    rows={inDaySections(linkMessages, 1)}
    renderItems={([item]) => <MessageLinkComponent groupId={groupId} item={item!} messageId={item!.messageId} />}
    emptyIcon="link"
    emptyText="title_chat_option_group_empty_links"
    onRefresh={onRefresh}
  />
);

/**
 * The row is inset by a margin, not by padding, so the line below it is inset as well and doesn't
 * reach the screen's edges.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: Spacing.sm,
    marginHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  picture: { width: normalize(32), height: normalize(32), borderRadius: RadiusSizes.xs },
});
