/*
 * Lets the person pick one member from a list of radio rows and hands that member's id to
 * `onApply`. `PassAdminModal` holds the choice and builds the rows, while
 * `PassAdminModalComponent` supplies the header and the two footer buttons. The left button only
 * closes the modal; the right one closes it and then reports the choice.
 */
import { useState, type ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyDivider } from '@/core/ui/layout/dividers';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { getUserDisplayName, type NamedUser } from '@/features/people/functions/userDisplayName';

/**
 * `user` may be missing, so the rows are keyed and chosen by `member_id` alone.
 */
interface PassAdminProps {
  data: readonly { member_id: string; user?: (NamedUser & { avatar?: string | null }) | null }[];
  /** Gets the chosen `member_id`, or nothing if there is nobody to choose. */
  onApply: (memberId?: string) => void;
}

/**
 * Adds the modal's props to the registry's type, which ties the name to what an opener has to
 * pass.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.PASS_ADMIN_MODAL]: PassAdminProps;
  }
}

/**
 * `onApply` takes no argument here: the frame knows nothing of members, and the caller's closure
 * adds the id.
 */
interface FrameProps {
  visible?: boolean;
  title: string;
  componentContent: ReactNode;
  onApply: () => void;
  onClose: () => void;
}

function PassAdminModalComponent({ visible, title, componentContent, onApply, onClose }: FrameProps) {
  const { t } = useTranslation();
  return (
    <BaseModalComponent
      visible={visible}
      label={title}
      onClose={onClose}
      componentContent={
        <>
          <MyModalHeader title={title} hideRightComponent />
          <MyDivider />
          {componentContent}
        </>
      }
      componentFooter={
        <MyTwoButtonAtBottom
          type={TwoButtonAtBottomType.LEFT}
          btnLeft={t('btn_popup_folder_leave_cancel')}
          btnRight={t('btn_popup_folder_leave_apply')}
          onPress={isLeft => (isLeft ? onClose() : onApply())}
        />
      }
    />
  );
}

/**
 * Lives outside the component because it needs nothing from a render; both cancelling and applying
 * use it.
 */
const close = () => closeModal(ModalName.PASS_ADMIN_MODAL);

/** Asks who takes over a folder from the admin who leaves it. */
export function PassAdminModal({ visible, data, onApply }: PassAdminProps & { visible?: boolean }) {
  const { t } = useTranslation();
  // Keeps the id and not the member, so the choice still holds when `data` arrives as a new array.
  const [tappedId, setTappedId] = useState<string>();
  // With members A and B and no tap yet, A is chosen. After a tap on B it is B, and if B then
  // drops out of `data` it is A again. An empty list gives undefined, which is why `onApply` must
  // accept no id.
  const chosen = data.find(({ member_id }) => member_id === tappedId) ?? data[0];
  return (
    <PassAdminModalComponent
      visible={visible}
      title={t('title_folder_leave_pass_admin')}
      onClose={close}
      onApply={() => {
        // Closing comes first, so `onApply` starts when this modal has already been told to close.
        close();
        onApply(chosen?.member_id);
      }}
      componentContent={
        <ScrollView role="radiogroup" style={{ maxHeight: normalize(400) }}>
          {data.map(member => (
            <MyCheckbox
              key={member.member_id}
              role="radio"
              type={TypeCheckBox.CIRCLE}
              isChecked={member === chosen}
              leftIcon={<MyAvatar source={getUserAvatar(member.user)} />}
              leftText={getUserDisplayName(member.user)}
              onClick={() => setTappedId(member.member_id)}
              style={{ paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs }}
            />
          ))}
        </ScrollView>
      }
    />
  );
}
