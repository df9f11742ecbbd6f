/*
 * Lists the members that suggestMembers finds for the typed query and reports the pressed one
 * through onChoose. It leaves the text alone; the caller puts the mention in. Without a match it
 * draws nothing, so it takes no room above the field.
 */
import { StyleSheet } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyFlatList } from '@/core/ui/lists/MyFlatList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { getNameDisplay } from '@/features/chat/functions/names';
import { useChatStatic } from '@/features/chat/hooks/useChatContext';
import { suggestMembers, type Mention } from '../../functions/draftMentions';
import { useSharedMembers } from '../../hooks/useSharedMembers';

interface MentionListProps {
  query: string;
  /**
   * The mentions the draft already holds, which suggestMembers takes into account.
   */
  mentions: readonly Mention[];
  onChoose: (member: GroupMember) => void;
}

/**
 * Used both for the rows and for the list's height, which is right only as long as the two agree.
 * Before scaling, three members give 144, while five would give 240 and are cut to 200, so that a
 * strip of the fifth row shows.
 */
const ROW_HEIGHT = normalize(48);
/** A cut row shows that there are more. */
const TALLEST = normalize(200);

/** The members whose names match what was typed after an at sign. */
export function MentionList({ query, mentions, onChoose }: MentionListProps) {
  const suggestions = suggestMembers(useSharedMembers(useChatStatic().groupId), query, mentions);
  if (suggestions.length === 0) return null;
  return (
    <MyFlatList
      testID="mentions"
      data={suggestions}
      keyboardShouldPersistTaps="always"
      renderItem={({ item }) => (
        <MyTouchableOpacity onPress={() => onChoose(item)} style={styles.row}>
          <MyAvatar source={getImageUrl(item.user?.avatar)} size={normalize(32)} />
          <MyTextSm autolink={false} numberOfLines={1} style={styles.name}>
            {getNameDisplay(item)}
          </MyTextSm>
        </MyTouchableOpacity>
      )}
      style={{ flexGrow: 0, height: Math.min(suggestions.length * ROW_HEIGHT, TALLEST) }}
    />
  );
}

const styles = StyleSheet.create({
  row: {
    height: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
  },
  name: { flex: 1 },
});
