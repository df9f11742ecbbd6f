/*
 * Shows a radio list of the members who could take over and hands the chosen member's id to the
 * opener. The members come from the store, are narrowed to candidates during render, and appear as
 * `MemberManagerCell` rows inside round check boxes. The choice is local state in `chosenId`,
 * which is emptied once the dialog is hidden. Both footer buttons end in `close`; the right one
 * calls `onApply` first.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { isMe } from '@/core/storage/signInKeys';
import { useAppSelector } from '@/core/store/store';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyPagedList } from '@/core/ui/lists/MyPagedList';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { SCREEN_HEIGHT, Spacing } from '@/core/ui/sizes';
import { formatPhone } from '@/core/utils/phone';
import { memberManagerSelector } from '../data/selectors';
import { isOwner, isTovikSupport } from '../functions/roles';
import { MemberManagerCell } from './MemberManagerCell';

interface NewOwnerProps {
  businessId: string;
  /** Gets the `member_id`. */
  onApply?: (memberId: string) => void;
}

/**
 * Declaration merging adds these props to the shared `ModalProps` map under this modal's name.
 * `visible` isn't part of the entry; the component adds it to its own props.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.CHOOSE_NEW_OWNER]: NewOwnerProps;
  }
}

const close = () => closeModal(ModalName.CHOOSE_NEW_OWNER);

/** Asks who takes over a business. The opener makes the change. */
export function ChooseNewOwnerModal({ visible, businessId, onApply }: NewOwnerProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const [chosenId, setChosenId] = useState('');
  // Without a list in the store this falls back to an empty one: no rows are drawn and the right
  // button stays disabled.
  const members = useAppSelector(memberManagerSelector(businessId)) ?? [];
  // Worked out again at each render, so it follows the store. If the owner opens the dialog for a
  // business with that owner, two staff and one support member, the two staff remain.
  const candidates = members
    .filter(({ member_id, role }) => !isMe(member_id) && !isOwner(role) && !isTovikSupport(role))
    .map(({ member_id, user }) => ({ id: member_id, user }));
  // React lets a component set its own state while rendering if a condition ends the repetition.
  // Here the next pass finds `chosenId` empty and stops. Without the reset, a dialog that stays
  // mounted would reopen with the earlier choice.
  if (!visible && chosenId) setChosenId('');

  const title = t('title_popup_choose_new_owner');
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={title}
      style={{ height: SCREEN_HEIGHT * 0.7 }}
      componentContent={
        <>
          <MyModalHeader title={title} needShortenTitle={false} hideRightComponent />
          <MyPagedList
            role="radiogroup"
            data={candidates}
            refreshEnable={false}
            extraData={chosenId}
            renderItem={({ item: { id, user } }) => (
              <MyCheckbox
                role="radio"
                type={TypeCheckBox.CIRCLE}
                isChecked={id === chosenId}
                onClick={() => setChosenId(id)}
                leftComponent={
                  <MemberManagerCell
                    item={user}
                    description={formatPhone(user?.phone)}
                    style={{ flex: 1, paddingHorizontal: 0 }}
                  />
                }
                style={{ paddingHorizontal: Spacing.md }}
              />
            )}
          />
        </>
      }
      componentFooter={
        <MyTwoButtonAtBottom
          type={TwoButtonAtBottomType.LEFT}
          btnLeft={t('btn_alert_dialog_cancel')}
          btnRight={t('btn_popup_choose_new_owner_apply')}
          // Somebody may leave while the dialog is open.
          disabledRightButton={!candidates.some(({ id }) => id === chosenId)}
          onPress={isLeft => {
            if (!isLeft) onApply?.(chosenId);
            close();
          }}
        />
      }
    />
  );
}
