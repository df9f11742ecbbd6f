/*
 * Lists the rooms of one room type, with the type's name and the number of rooms in the header.
 * Pressing a room opens its product page and closes the modal. The rooms come ready within the
 * `category` prop, so nothing is fetched here. `RoomType` is exported because the modal that
 * chooses a room type works with the same shape.
 */
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyRow } from '@/core/ui/layout/containers';
import { MyList } from '@/core/ui/lists/MyList';
import { BaseModalComponent } from '@/core/ui/modals/BaseModalComponent';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, SectionHeight, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { openShopScreen } from '@/features/shops/business/data/shopScreens';

/** A kind of room, with the rooms of that kind. */
export interface RoomType {
  /**
   * Identifies the type. `HotelRoomTypeModal` uses it both as the row key and to tell which type
   * is chosen.
   */
  id: string;
  name?: string | null;
  /**
   * May be absent or null, which is treated like an empty list. The `id` of a room serves as its
   * list key and as the product id of the page it opens.
   */
  products?: { id: string; name?: string | null }[] | null;
}

interface RoomListProps {
  category: RoomType;
}

/**
 * Ties the modal's name to the props it has to be opened with.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.HOTEL_ROOM_LIST_MODAL]: RoomListProps;
  }
}

const close = () => closeModal(ModalName.HOTEL_ROOM_LIST_MODAL);

/** The rooms of one kind. */
export function HotelRoomListModal({ visible, category }: RoomListProps & { visible?: boolean }) {
  const { t } = useTranslation();
  // The count in the header is the length of this list, so a type without `products` shows 0.
  const rooms = category.products ?? [];
  // Rooms are products, so the room's id goes to the product page unchanged. The page is requested
  // first, and then the modal is closed so that it does not stay open over it.
  const open = (productId: string) => {
    openShopScreen('PRODUCT_DETAIL', { productId });
    close();
  };
  return (
    <BaseModalComponent
      visible={visible}
      onClose={close}
      label={category.name ?? undefined}
      componentContent={
        <View style={{ height: normalize(300), flexShrink: 1 }}>
          <MyModalHeader
            hideRightComponent
            titleCustomComponent={
              <MyRow style={{ flex: 1, alignItems: 'center', gap: Spacing.md, paddingHorizontal: Spacing.md }}>
                <MyTextMedium role="heading" autolink={false} numberOfLines={1} style={globalStyles.fill}>
                  {category.name}
                </MyTextMedium>
                <MyTextXsGray>{t('title_client_business_hotel_room_list_amount').format(rooms.length)}</MyTextXsGray>
              </MyRow>
            }
          />
          <MyList
            data={rooms}
            keyExtractor={({ id }) => id}
            renderItem={({ item }) => (
              <MyTouchableOpacity
                onPress={() => open(item.id)}
                style={{ minHeight: SectionHeight, justifyContent: 'center', paddingHorizontal: Spacing.md }}
              >
                <MyTextSm autolink={false} numberOfLines={1}>
                  {item.name}
                </MyTextSm>
              </MyTouchableOpacity>
            )}
          />
        </View>
      }
    />
  );
}
