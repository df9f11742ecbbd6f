import { StyleSheet, View } from 'react-native';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { AlbumRecord } from '@/core/network/answers/albums';
import { tryDecode } from '@/core/network/shapes';
import type { MessageModel } from '@/core/storage/tables/messages';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { MyList } from '@/core/ui/lists/MyList';
import { SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { GroupAlbumComponent } from '@/features/albums/components/GroupAlbumComponent';

const TILE = (SCREEN_WIDTH - 3 * Spacing.md) / 2;

/** Each addition to an album has a message of its own; the newest one stands for the album. */
function albumsOf(messages: readonly MessageModel[]) {
  const albums = new Map<string, AlbumRecord & { groupId: string }>();
  for (const { content, group_id } of messages) {
    const album = tryDecode(AlbumRecord, content?.data);
    if (album && group_id && !albums.has(album.id)) albums.set(album.id, { ...album, groupId: group_id });
  }
  return [...albums.values()];
}

/** The albums that a member has added to. */
export function MemberAlbumComponent({ albumMessages }: { albumMessages: readonly MessageModel[] }) {
  return (
    <MyList
      data={albumsOf(albumMessages)}
      numColumns={2}
      keyExtractor={({ id }) => id}
      contentContainerStyle={styles.grid}
      empty={<EmptyScreen type={EmptyScreenType.IMAGES} />}
      renderItem={({ item: { id, groupId } }) => (
        <View style={styles.cell}>
          <GroupAlbumComponent
            item={id}
            groupId={groupId}
            imageSize={TILE}
            needShowMore
            onItemPress={() => navigate(ScreenConstant.ALBUM_DETAIL, { albumId: id, groupId, notUpload: true })}
          />
        </View>
      )}
    />
  );
}

const styles = StyleSheet.create({ grid: { flexGrow: 1, padding: Spacing.xs }, cell: { padding: Spacing.xs } });
