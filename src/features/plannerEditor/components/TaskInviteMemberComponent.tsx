import Check from 'lucide-react-native/icons/check';
import UserPlus from 'lucide-react-native/icons/user-plus';
import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { inDirectionOf } from '@/core/i18n/languages';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { PlannerWatcher } from '@/core/network/answers/planner';
import { isMe } from '@/core/storage/signInKeys';
import { EventWatcherStatus } from '@/core/storage/tables/tasks';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyLabel } from '@/core/ui/inputs/MyRequiredText';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import type { NamedUser } from '@/features/people/functions/userDisplayName';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import { useEventPriorityData } from '@/features/planner/hooks/useEventPriorityData';

type Person = NamedUser & { avatar?: string | null };

interface InviteMemberProps {
  watchers: readonly PlannerWatcher[];
  creator?: Person | null;
  isMeCreateTask: boolean;
  isDday: boolean;
  /** The letter of the task's level. */
  priority?: string | null;
  onRightIconPress: () => void;
  removeWatcher: (id: string) => void;
}

const AVATAR = normalize(48);

const openProfile = (id: string) =>
  isMe(id) ? navigate(ScreenConstant.EDIT_USER_INFO) : push(ScreenConstant.PROFILE_SCREEN, { userId: id });

function Cell({ person, name, children }: { person?: Person | null; name: string; children?: ReactNode }) {
  const id = person?.id;
  return (
    <View>
      <MyTouchableOpacity disabled={!id} onPress={() => id && openProfile(id)} style={styles.cell}>
        <MyAvatar rounded size={AVATAR} source={getUserAvatar(person)} />
        <MyTextXs autolink={false} numberOfLines={1} style={styles.name}>
          {name}
        </MyTextXs>
      </MyTouchableOpacity>
      {children}
    </View>
  );
}

function Watcher({ entry, onRemove }: { entry: PlannerWatcher; onRemove?: () => void }) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const name = useDisplayName(entry.user);
  return (
    <Cell person={entry.user} name={name}>
      {entry.status === EventWatcherStatus.ACCEPTED && (
        <View
          testID="accepted"
          style={[styles.accepted, { backgroundColor: color.secondaryGreen, borderColor: color.background.primary }]}
        >
          <Check size={normalize(10)} strokeWidth={4} color="white" />
        </View>
      )}
      {onRemove && (
        <MyIconButton
          aria-label={`${t('btn_app_delete')} ${name}`}
          icon={<X size={normalize(11)} strokeWidth={3} color="white" />}
          onPress={onRemove}
          style={[styles.remove, { backgroundColor: color.interface[60], borderColor: color.background.primary }]}
        />
      )}
    </Cell>
  );
}

/** Who made the item, and who shares it. */
export function TaskInviteMemberComponent(props: InviteMemberProps) {
  const { watchers, creator, isMeCreateTask, isDday, priority } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  const ofLevel = useEventPriorityData().getEventPriority(priority, t)?.color ?? color.primary;
  const ink = isDday ? color.primary : ofLevel;
  const title = t(isDday ? 'title_vererizi_create_member_invite_dday' : 'title_vererizi_create_member_invite');
  const creatorName = useDisplayName(creator);

  return (
    <View>
      <MyLabel style={styles.title}>{title}</MyLabel>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="always"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.people}
      >
        <Cell
          person={creator}
          name={
            isMe(creator?.id)
              ? inDirectionOf(creatorName, t('title_friend_me_vererizi').format(creatorName))
              : creatorName
          }
        />
        {isMeCreateTask && (
          <MyTouchableOpacity onPress={props.onRightIconPress} style={styles.cell}>
            <View style={[styles.add, { backgroundColor: isDday ? '#F6F3FC' : `${ink}1A` }]}>
              <UserPlus size={normalize(22)} color={ink} />
            </View>
            <MyTextXs numberOfLines={1} style={styles.name}>
              {t('title_vererizi_create_member_invite_add')}
            </MyTextXs>
          </MyTouchableOpacity>
        )}
        {watchers.map((entry, position) => (
          <Watcher
            key={entry.user?.id ?? entry.id ?? position}
            entry={entry}
            onRemove={isMeCreateTask ? () => props.removeWatcher(entry.id ?? '') : undefined}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const corner = { ...globalStyles.center, position: 'absolute', borderWidth: 2 } as const;

const styles = StyleSheet.create({
  title: { marginHorizontal: Spacing.md, marginBottom: Spacing.xxs },
  // The remove badges stand over the avatars' edge.
  people: { gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingTop: Spacing.xxs },
  cell: { alignItems: 'center', width: normalize(68), gap: Spacing.xxs },
  name: { maxWidth: '100%', textAlign: 'center' },
  add: { ...globalStyles.center, width: AVATAR, height: AVATAR, borderRadius: AVATAR / 2 },
  accepted: {
    ...corner,
    top: AVATAR - normalize(16),
    end: normalize(8),
    width: normalize(20),
    height: normalize(20),
    borderRadius: normalize(10),
  },
  remove: {
    ...corner,
    top: -normalize(4),
    end: normalize(4),
    width: normalize(20),
    height: normalize(20),
    borderRadius: normalize(10),
  },
});
