import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useEffectEvent, useRef, useState, type ReactElement } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyRow } from '@/core/ui/layout/containers';
import { MediaType } from '@/features/chat/constants/roomParts';
import { navigateToChat } from '@/features/chat/data/opening/openChat';
import { useAfterInteractions } from '@/features/chat/hooks/useAfterInteractions';
import type { GridImage } from '../constants/gridImage';
import { headingIndexOf, inDaySections, inRows, type SectionRow } from '../functions/daySections';
import { openImageMenu } from './albumMenus';
import { PhotoTile, type PhotoTileActions } from './PhotoTile';
import { SectionedList } from './SectionedList';

interface GroupImageProps {
  groupId: string;
  /** The media of the group's messages. A tap leads to the message. */
  imageMessages?: readonly GridImage[];
  /** The grid scrolls to the day of this message's media. */
  messageId?: number | string;
  /** The media of an album. A tap opens the preview. */
  albumImages?: readonly GridImage[] | null;
  albumId?: string;
  isFromAlbum?: boolean;
  /** One section without a heading, in place of one for each day. */
  isNeedGroupAll?: boolean;
  onRefresh?: () => void;
  /** In place of the sentence that there is none. */
  empty?: ReactElement;
  ListHeaderComponent?: ReactElement;
  /** The shape of a tile; square by default. */
  imageStyle?: StyleProp<ImageStyle>;
}

const COLUMNS = 3;
const AT_FIRST = 12 * COLUMNS;
const NO_IMAGES: readonly GridImage[] = [];

/** Scrolls once for each message, as soon as its row exists: later messages must not pull the reader back. */
function useScrollToMessage(rows: readonly SectionRow<GridImage>[], messageId: number | string | undefined) {
  const list = useRef<FlashListRef<SectionRow<GridImage>>>(null);
  const [isLoaded, setIsLoaded] = useState(false);
  const index = messageId ? headingIndexOf(rows, image => image.messageId === Number(messageId)) : -1;
  const isReady = isLoaded && index >= 0;
  const scroll = useEffectEvent(() => void list.current?.scrollToIndex({ index, animated: true }));
  useEffect(() => {
    if (isReady) scroll();
  }, [messageId, isReady]);
  return { list, onLoad: () => setIsLoaded(true) };
}

/** The photo grid of a chat or an album. */
export function GroupImageComponent({ groupId, albumId, isFromAlbum, imageStyle, ...props }: GroupImageProps) {
  const images = (isFromAlbum ? props.albumImages : props.imageMessages) ?? NO_IMAGES;
  // The list lays out every row that it is given, so a large album opens with its first ones.
  const listed = useAfterInteractions() ? images : images.slice(0, AT_FIRST);
  const rows = props.isNeedGroupAll ? inRows(listed, COLUMNS) : inDaySections(images, COLUMNS);
  const { list, onLoad } = useScrollToMessage(rows, props.messageId);

  function onPreview(image: GridImage) {
    const inOrder = props.isNeedGroupAll ? images : rows.flatMap(({ items }) => items ?? []);
    navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: inOrder, groupId, index: inOrder.indexOf(image) });
  }

  const openMessage = ({ messageId }: GridImage) =>
    void navigateToChat({ groupId, focusMessage: messageId, focusMessageFromOutside: MediaType.IMAGE }, true);
  const actions: PhotoTileActions = {
    onPress: isFromAlbum ? onPreview : openMessage,
    onPreview,
    onOptions: image => void openImageMenu(groupId, isFromAlbum ? albumId : undefined, image),
  };

  return (
    <SectionedList
      ref={list}
      rows={rows}
      onLoad={onLoad}
      onRefresh={props.onRefresh}
      empty={props.empty}
      ListHeaderComponent={props.ListHeaderComponent}
      emptyIcon="photo"
      emptyText="title_chat_option_group_empty_images"
      renderItems={items => (
        <MyRow>
          {items.map((image, column) => (
            // oxlint-disable-next-line react/no-array-index-key -- a recycled row keeps its three tiles
            <PhotoTile key={column} image={image} shape={imageStyle} actions={actions} />
          ))}
        </MyRow>
      )}
    />
  );
}
