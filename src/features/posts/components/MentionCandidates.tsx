/*
 * Shows a short, scrollable list of members to choose from and reports a press through `onPick`.
 * Filtering the members and putting the chosen one into the text are left to the caller. With no
 * candidates it renders nothing, so the caller can keep it mounted at all times.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyList } from '@/core/ui/lists/MyList';
import { LineSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';

interface MentionCandidatesProps {
  candidates: readonly GroupMember[];
  onPick: (member: GroupMember) => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Shared by the row style and the height calculation below. If the two differed, a short list
 * would be cut off or leave a gap.
 */
const ROW = normalize(48);

/** The members that can be mentioned by what has been typed after "@". */
export function MentionCandidates({ candidates, onPick, style }: MentionCandidatesProps) {
  const { color } = useTheme();
  if (candidates.length === 0) return null;
  // Up to four rows the box fits them exactly: before scaling, 3 candidates take 3 × 48 = 144.
  // Five would take 240, so from there on the height stays at 200, which leaves the fifth row
  // partly visible and the list scrollable.
  const height = candidates.length < 5 ? ROW * candidates.length : normalize(200);
  return (
    <View
      style={[styles.list, { height, borderColor: color.text[20], backgroundColor: color.background.primary }, style]}
    >
      <MyList
        nestedScrollEnabled
        data={candidates}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <MyTouchableOpacity style={styles.row} onPress={() => onPick(item)}>
            <MyAvatar size={normalize(32)} source={getUserAvatar(item.user)} />
            <MyTextSm autolink={false} numberOfLines={1} style={styles.name}>
              {getUserDisplayName(item.user)}
            </MyTextSm>
          </MyTouchableOpacity>
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { borderTopWidth: LineSizes.xs },
  row: { height: ROW, flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, paddingHorizontal: Spacing.md },
  name: { flex: 1 },
});
