/*
 * Lets a person pick one room type from a radio list and confirm it. The choice is kept as a draft
 * in local state, and the caller hears of it only through the right footer button; closing in
 * another way drops it. The business id selects the theme that colours the radio buttons and the
 * confirm button.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { MyCheckbox, TypeCheckBox } from '@/core/ui/controls/MyCheckbox';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { SectionHeight, Spacing } from '@/core/ui/sizes';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import type { RoomType } from './HotelRoomListModal';

interface RoomTypeProps {
  categories: readonly RoomType[];
  /**
   * Only the starting choice. It is read when the component mounts, and a later change of this
   * prop does not move the selection.
   */
  categorySelected?: RoomType;
  /**
   * Gets the whole room type and not just its id. Confirming before anything is chosen calls it
   * with undefined, so a caller must accept that.
   */
  onUpdateCategory: (category?: RoomType) => void;
  businessId?: string;
}

/**
 * Registers the props under this modal's name, so that the registry's types cover it.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.HOTEL_ROOM_TYPE_LIST_MODAL]: RoomTypeProps;
  }
}

const close = () => closeModal(ModalName.HOTEL_ROOM_TYPE_LIST_MODAL);

/** Chooses a kind of room. */
export function HotelRoomTypeModal(props: RoomTypeProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const theme = useCustomTheme(props.businessId);
  // Rows are compared with this by `id` and not by object, so the mark still appears if the list
  // holds a newer copy of the same type. Pressing the chosen row again just sets it again; there
  // is no way back to no choice.
  const [selected, setSelected] = useState(props.categorySelected);
  const title = t('title_hotel_room_type_modal_header');

  // Both buttons close the modal, but only the right one reports the draft. Confirming reports
  // even when the choice is the same as before.
  function press(isLeft: boolean) {
    if (!isLeft) props.onUpdateCategory(selected);
    close();
  }
  return (
    <BaseModalComponent
      visible={props.visible}
      onClose={close}
      label={title}
      componentContent={
        <>
          <MyModalHeader title={title} needShortenTitle={false} hideRightComponent />
          <ScrollView style={{ flexShrink: 1 }}>
            <View role="radiogroup">
              {props.categories.map(category => (
                <MyCheckbox
                  key={category.id}
                  role="radio"
                  type={TypeCheckBox.CIRCLE}
                  theme={theme}
                  isChecked={category.id === selected?.id}
                  leftText={category.name ?? ''}
                  leftTextStyle={globalStyles.fontWeightMedium}
                  onClick={() => setSelected(category)}
                  style={{ minHeight: SectionHeight, paddingHorizontal: Spacing.md }}
                />
              ))}
            </View>
          </ScrollView>
        </>
      }
      componentFooter={
        <MyTwoButtonAtBottom
          type={TwoButtonAtBottomType.LEFT}
          btnLeft={t('btn_hotel_room_type_modal_cancel')}
          btnRight={t('btn_hotel_room_type_modal_confirm')}
          rightButtonBackgroundColor={theme.color.primary}
          rightButtonTitleColor={theme.color.primaryContrast}
          onPress={press}
        />
      }
    />
  );
}
