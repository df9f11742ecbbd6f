/*
 * Draws a person's row with avatar, role badge, name and optional description, and can add the
 * answers to a request to join. `MemberManagerCell` is the outer frame, `Row` decides how the
 * content reacts to presses, and `Member` draws the content itself. The same props object passes
 * through all three. The join buttons stand beside `Row`, not inside it, so they aren't nested in
 * another pressable control.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { getUserDisplayName, type NamedUser } from '@/features/people/functions/userDisplayName';
import type { RoleType } from '../constants/roles';
import { JoinGroupButton } from './JoinGroupButton';
import { RoleBadge } from './RoleBadge';

/**
 * Used for the avatar and for the indent of the join buttons. `AVATAR + Spacing.sm` is the
 * avatar's width plus the gap after it, which lines the buttons up with the name.
 */
const AVATAR = normalize(40);

interface MemberManagerCellProps {
  item?: (NamedUser & { avatar?: string | null }) | null;
  onPress?: () => void;
  /** The line under the name. */
  description?: string;
  /** Asks whether the person may join. */
  isWaitingMember?: boolean;
  onApprove?: () => void;
  onReject?: () => void;
  rightComponent?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Shows its badge on the avatar. */
  roleType?: RoleType | number | null;
  /**
   * Read only when `hasCheckbox` is set; otherwise it changes nothing.
   */
  isSelected?: boolean;
  hasCheckbox?: boolean;
  disabled?: boolean;
  /** Marks the row as the reader's own. */
  isShowMe?: boolean;
}

/**
 * The badge is positioned absolutely over the avatar's corner, so it takes no room in the row.
 * `!!description` turns an empty string into `false`, because React Native can't render a bare
 * string outside a text element.
 */
function Member({ item, description, rightComponent, roleType, isShowMe }: MemberManagerCellProps) {
  const { t } = useTranslation();
  const name = getUserDisplayName(item);
  return (
    <View style={styles.member}>
      <View>
        <MyAvatar size={AVATAR} source={getUserAvatar(item)} />
        <View style={styles.badge}>
          <RoleBadge role={roleType} />
        </View>
      </View>
      <View style={styles.text}>
        <MyTextMediumSm numberOfLines={1}>
          {isShowMe ? `${name} ${t('title_employee_manager_me')}` : name}
        </MyTextMediumSm>
        {!!description && <MyTextXsGray>{description}</MyTextXsGray>}
      </View>
      {rightComponent}
    </View>
  );
}

/**
 * Chooses among three forms: a check box, a plain row or a button. The check box is tested first,
 * so it is kept even when there is no `onPress`.
 */
function Row(props: MemberManagerCellProps) {
  const { onPress, disabled, isSelected, hasCheckbox } = props;
  const member = <Member {...props} />;
  // The whole row is the check box: one control in another couldn't be used with a screen reader.
  if (hasCheckbox) {
    // Without `onPress` the box still shows its state but is disabled, since a press would have no
    // effect.
    return (
      <MyCheckbox
        isChecked={isSelected}
        disabled={disabled || !onPress}
        onClick={() => onPress?.()}
        leftComponent={member}
      />
    );
  }
  // A row with nothing to do isn't a button, and `disabled` has no effect on it.
  // `ChooseNewOwnerModal` relies on this form: its cell has no `onPress`, and the radio around it
  // takes the press.
  if (!onPress) return member;
  return (
    <MyTouchableOpacity role="button" disabled={disabled} onPress={onPress}>
      {member}
    </MyTouchableOpacity>
  );
}

/** A member of a business. */
export const MemberManagerCell = (props: MemberManagerCellProps) => (
  <View style={[styles.cell, props.style]}>
    <Row {...props} />
    {props.isWaitingMember && (
      <JoinGroupButton onApprove={props.onApprove} onReject={props.onReject} style={styles.answers} />
    )}
  </View>
);

const styles = StyleSheet.create({
  cell: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  member: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  badge: { position: 'absolute', right: -Spacing.xxs, bottom: -Spacing.xxs },
  text: { flex: 1 },
  answers: { marginTop: Spacing.xs, marginStart: AVATAR + Spacing.sm },
});
