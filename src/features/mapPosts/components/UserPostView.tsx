/*
 * Heads a post or a comment with the writer's avatar and name, which together open the profile,
 * and leaves two places for the caller: one under the name and one at the end of the row. The end
 * can be plain content, such as a time, or a button, depending on whether a handler is passed.
 * Without a user nothing is drawn, including what the caller has passed in.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { UserRecord } from '@/core/network/answers/profiles';
import { isMe } from '@/core/storage/signInKeys';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm } from '@/core/ui/text/textVariants';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';

interface UserPostViewProps {
  user?: UserRecord | null;
  /** Under the name. */
  bottomComponent?: ReactNode;
  rightComponent?: ReactNode;
  /**
   * Makes rightComponent a button. Without it the touchable is disabled and has neither role nor
   * label, so that a mere time isn't announced as something to press.
   */
  onRightPressed?: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Exported so that other layouts can line up with the avatar.
 */
export const POST_AVATAR = normalize(36);

/**
 * One's own entry leads to the screen for editing one's details, anyone else's to their profile.
 */
const openProfile = (userId: string) =>
  isMe(userId) ? navigate(ScreenConstant.EDIT_USER_INFO) : push(ScreenConstant.PROFILE_SCREEN, { userId });

/** Who has written a post or a comment. A tap opens their profile. */
export function UserPostView({ user, bottomComponent, rightComponent, onRightPressed, style }: UserPostViewProps) {
  const { t } = useTranslation();
  // A hook has to run on every render, so the name is asked for before the return for a missing
  // user.
  const name = useDisplayName(user);
  if (!user) return null;
  return (
    <View style={[styles.row, style]}>
      <MyTouchableOpacity style={[styles.row, styles.person]} onPress={() => openProfile(user.id)}>
        <MyAvatar rounded size={POST_AVATAR} source={getUserAvatar(user)} />
        <View style={styles.text}>
          <MyTextBoldSm autolink={false} numberOfLines={1}>
            {name}
          </MyTextBoldSm>
          {bottomComponent}
        </View>
      </MyTouchableOpacity>
      {rightComponent && (
        <MyTouchableOpacity
          aria-label={onRightPressed && t('title_post_action')}
          disabled={!onRightPressed}
          role={onRightPressed ? 'button' : undefined}
          hitSlop={hitSlop}
          style={styles.end}
          onPress={() => onRightPressed?.()}
        >
          {rightComponent}
        </MyTouchableOpacity>
      )}
    </View>
  );
}

/**
 * The person's part grows and shrinks, so a long name is cut to one line while the end of the row
 * keeps its place.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  person: { flexGrow: 1, flexShrink: 1 },
  text: { flex: 1 },
  end: { height: normalize(40), justifyContent: 'center' },
});
