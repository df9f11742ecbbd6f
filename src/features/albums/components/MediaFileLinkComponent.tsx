import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { SwipePager } from '@/core/ui/lazy/SwipePager';
import { useFetchMediaMessage } from '../hooks/useFetchMediaMessage';
import { ChatOptionMediaTabComponent, mediaTabs } from './ChatOptionMediaTabComponent';
import { GroupAlbumGrid } from './GroupAlbumGrid';
import { GroupFileComponent } from './GroupFileComponent';
import { GroupImageComponent } from './GroupImageComponent';
import { GroupLinkComponent } from './GroupLinkComponent';

interface MediaFileLinkProps {
  groupId: string;
  tabIndex?: number;
  /** The photo grid scrolls to this message's day. */
  messageId?: number | string;
}

/** What a chat has exchanged, on four pages: media, files, links and albums. */
export function MediaFileLinkComponent({ groupId, tabIndex = 0, messageId }: MediaFileLinkProps) {
  const { images, files, links, isLoaded } = useFetchMediaMessage(groupId);
  const firstPage = mediaTabs[tabIndex] ? tabIndex : 0;
  const [page, setPage] = useState(firstPage);
  // The room's return button comes back to this screen with new parameters.
  const [opened, setOpened] = useState({ firstPage, messageId });
  if (opened.firstPage !== firstPage || opened.messageId !== messageId) {
    setOpened({ firstPage, messageId });
    setPage(firstPage);
  }
  return (
    <>
      <ChatOptionMediaTabComponent
        tabIndex={page}
        onTabChange={type => setPage(mediaTabs.findIndex(tab => tab.type === type))}
      />
      {/* Otherwise every page would first say that it is empty. */}
      {isLoaded && (
        <SwipePager position={page} onSettle={setPage}>
          <GroupImageComponent
            groupId={groupId}
            imageMessages={images}
            messageId={messageId}
            imageStyle={styles.upright}
          />
          <GroupFileComponent groupId={groupId} fileMessages={files} />
          <GroupLinkComponent groupId={groupId} linkMessages={links} />
          <GroupAlbumGrid groupId={groupId} />
        </SwipePager>
      )}
    </>
  );
}

const styles = StyleSheet.create({ upright: { aspectRatio: 3 / 4 } });
