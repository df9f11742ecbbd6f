/*
 * Draws one target to share to, in one of two layouts: a narrow cell with a tick over the avatar,
 * or a wide row with a checkbox and a preview of the chat. Neither keeps the selection. A press
 * hands the whole target to onSelectedItem, and the parent answers with a new isSelected. The
 * avatar size is exported so that other cells can match it.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { FilledCircle } from '@/core/ui/controls/boxes';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm, MyTextXs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isGroupMySelf } from '@/features/chat/functions/groupKind';
import { getLastMessageDisplay } from '@/features/chat/functions/messageTexts';
import { AvatarGroup } from '@/features/groups/components/AvatarGroup';
import { getLockedText } from '@/features/groups/functions/getLastMessageText';
import type { ShareTarget } from '../functions/sharedCopies';

export const TARGET_AVATAR = normalize(48);
/**
 * A quarter of the screen, so four cells fill it: 90 on a screen 360 wide. It is worked out once,
 * when the module loads.
 */
export const MEMO_CELL_WIDTH = SCREEN_WIDTH / 4;

interface ShareItemProps {
  group: ShareTarget;
  isSelected: boolean;
  onSelectedItem: (group: ShareTarget) => void;
  isBottomSheet?: boolean;
}

/**
 * The Pressable is given the checkbox role and its checked state by hand, as it has no such
 * meaning of its own. The wider memo width stands last in the style list, because later styles win
 * over the cell's own width.
 */
function Cell({ group, isSelected, onSelectedItem }: ShareItemProps) {
  const { color } = useTheme();
  // One function for the press and for the space key, so that both do the same.
  const toggle = () => onSelectedItem(group);
  return (
    <Pressable
      role="checkbox"
      aria-checked={isSelected}
      onPress={toggle}
      {...spaceKey(toggle)}
      style={[styles.cell, isGroupMySelf(group) && { width: MEMO_CELL_WIDTH }]}
    >
      <View>
        <AvatarGroup group={group} size={TARGET_AVATAR} />
        {isSelected && (
          <View style={styles.tick}>
            <FilledCircle fill={color.primary} contrast={color.primaryContrast} />
          </View>
        )}
      </View>
      <MyTextXs autolink={false} numberOfLines={2} style={styles.cellName}>
        {group.display_name}
      </MyTextXs>
    </Pressable>
  );
}

function Row({ group, isSelected, onSelectedItem }: ShareItemProps) {
  const { t } = useTranslation();
  // A locked chat shows its locked text in place of the latest message, which would otherwise be
  // readable here. The !! below matters for an empty preview: React Native fails on a bare string
  // outside a Text, and '' && … would yield one.
  const preview = group.is_lock ? getLockedText(group, t) : getLastMessageDisplay(group.latest_message, t);
  return (
    <MyCheckbox
      isChecked={isSelected}
      onClick={() => onSelectedItem(group)}
      style={styles.row}
      rightComponent={
        <View style={styles.rowContent}>
          <AvatarGroup group={group} size={TARGET_AVATAR} />
          <View style={globalStyles.fill}>
            <MyTextBoldSm autolink={false} numberOfLines={1}>
              {group.display_name}
            </MyTextBoldSm>
            {!!preview && (
              <MyTextXsGray autolink={false} numberOfLines={1}>
                {preview}
              </MyTextXsGray>
            )}
          </View>
        </View>
      }
    />
  );
}

/** A chat or a friend to send to: a cell of the sheet, or a row of the screen. */
export const ShareItemComponent = (props: ShareItemProps) =>
  props.isBottomSheet ? <Cell {...props} /> : <Row {...props} />;

/**
 * The negative offsets push the tick past the avatar's corner, and its white backing sets it off
 * from the picture.
 */
const styles = StyleSheet.create({
  cell: { width: normalize(76), alignItems: 'center', gap: Spacing.xls, paddingHorizontal: Spacing.xxs },
  cellName: { textAlign: 'center' },
  tick: {
    position: 'absolute',
    right: -Spacing.xls,
    bottom: -Spacing.xxs,
    borderRadius: Spacing.md,
    backgroundColor: 'white',
  },
  row: { paddingHorizontal: Spacing.sm, paddingVertical: Spacing.xs },
  rowContent: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, marginStart: Spacing.sm },
});
