/*
 * Lists a chat's documents in day sections, where a press on one opens the chat at its message.
 * GroupFileComponent has inDaySections turn the flat list into rows and gives these to
 * SectionedList, which hands the items of a row back for MessageFileComponent to draw. With 1 item
 * to a row, the render function needs just the first of them.
 */
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { getImageFromExtensionFile } from '@/core/ui/media/documentIcon';
import { Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { formatBytes } from '@/core/utils/files/limits';
import { MediaType } from '@/features/chat/constants/roomParts';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { inDaySections } from '../functions/daySections';
import type { FileItem } from '../functions/sharedItems';
import { SectionedList } from './SectionedList';

interface MessageFileProps {
  groupId: string;
  /**
   * The icon is picked by the url, while the name shown is origin_name.
   */
  item: FileItem;
  /**
   * Decides which message a press opens; the messageId inside the item isn't read for that.
   */
  messageId: number;
  /**
   * Comes after the row's own style, so its values win where both set the same property.
   */
  containerStyle?: StyleProp<ViewStyle>;
}

/** A document that leads to the message that carried it. */
export const MessageFileComponent = ({ groupId, item, messageId, containerStyle }: MessageFileProps) => (
  <MyTouchableOpacity
    onPress={() => void navigateToChat({ groupId, focusMessage: messageId, focusMessageFromOutside: MediaType.FILE })}
    style={[styles.row, containerStyle]}
  >
    {getImageFromExtensionFile(item.url)}
    <View style={globalStyles.fill}>
      <MyTextMediumSm autolink={false} numberOfLines={2}>
        {item.origin_name}
      </MyTextMediumSm>
      <MyTextXsGray>{formatBytes(item.size)}</MyTextXsGray>
    </View>
  </MyTouchableOpacity>
);

interface GroupFileProps {
  groupId: string;
  /**
   * Passed on as it is; grouping by day is left to inDaySections.
   */
  fileMessages: readonly FileItem[];
  onRefresh?: () => void;
}

/** The documents of a chat, by day. */
export const GroupFileComponent = ({ groupId, fileMessages, onRefresh }: GroupFileProps) => (
  <SectionedList
    rows={inDaySections(fileMessages, 1)}
    renderItems={([item]) => <MessageFileComponent groupId={groupId} item={item!} messageId={item!.messageId} />}
    emptyIcon="file"
    emptyText="title_chat_option_group_empty_files"
    onRefresh={onRefresh}
  />
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
});
