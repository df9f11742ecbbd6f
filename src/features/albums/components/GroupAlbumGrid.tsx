/*
 * Lists a group's albums and keeps track of which one is chosen. The albums come from the store
 * through useAlbums, while fetchAlbums is only asked to load them, at the start or on a pull. The
 * chosen album is worked out from the list and the last id pressed or created, then reported
 * through the callback. An entry with a reserved id stands in the list for the tile that adds an
 * album, so that it scrolls and takes a cell like the others.
 */
import Plus from 'lucide-react-native/icons/plus';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyPagedList } from '@/core/ui/lists/MyPagedList';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBoldSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useFetchAlbums } from '../hooks/useAlbumOperations';
import { useAlbums } from '../hooks/useAlbums';
import { AlbumItemHorizontal } from './AlbumItemHorizontal';
import { askForNewAlbum } from './albumMenus';
import { GroupAlbumComponent } from './GroupAlbumComponent';

/**
 * A change of either field is reported to the callback; other changes to the album are not.
 */
export interface ChosenAlbum {
  id: string;
  name?: string | null;
}

interface GroupAlbumGridProps {
  groupId: string;
  /** Called whenever the chosen album changes. With it, the albums stand in one column. */
  callback?: (album: ChosenAlbum | undefined) => void;
  /**
   * Draws rows in place of tiles. The number of columns doesn't follow from this but from the
   * callback.
   */
  isHorizontal?: boolean;
  /**
   * Moves the way to create an album from the first tile to a button above the list.
   */
  isSelection?: boolean;
  /**
   * Loads the albums on mount and for each new groupId. Pulling the list loads them without it
   * too.
   */
  isNeedFetch?: boolean;
}

/** Stands for the tile that adds an album. */
const ALBUM_DEFAULT = 'ALBUM_DEFAULT';

function AddAlbumTile({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyTouchableOpacity onPress={onPress} style={styles.tile}>
      <View style={[styles.emptyFrame, { borderColor: color.interface[40] }]}>
        <Plus size={normalize(32)} color={color.primary} />
      </View>
      <MyTextBoldSm style={styles.caption}>{t('title_chat_option_group_add_album')}</MyTextBoldSm>
    </MyTouchableOpacity>
  );
}

/** A group's albums, the last one stored first: as tiles, or as rows to choose from. */
export function GroupAlbumGrid({ groupId, callback, isHorizontal, isSelection, isNeedFetch }: GroupAlbumGridProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { fetchAlbums } = useFetchAlbums();
  // Copied first because reverse works in place and would otherwise reorder the array that the
  // hook returned.
  const albums = [...useAlbums(groupId).albums].reverse();
  const [selectedId, setSelectedId] = useState<string>();
  // Falls back to the first album listed if nothing is chosen yet or the chosen one is gone.
  // Stored as a, b, c, the list reads c, b, a, and c counts as chosen until another is picked.
  // Without albums it is undefined.
  const chosen = albums.find(({ id }) => id === selectedId) ?? albums[0];

  const refresh = () => void fetchAlbums({ group_id: groupId }, false, false);
  // As an effect event it reads the current isNeedFetch without depending on it, so switching the
  // flag on later doesn't load anything by itself.
  const fetchAtStart = useEffectEvent((id: string) => {
    if (isNeedFetch) void fetchAlbums({ group_id: id }, false, false);
  });
  useEffect(() => fetchAtStart(groupId), [groupId]);
  const report = useEffectEvent(() => callback?.(chosen));
  // Runs after mounting too, so the callback hears of the fallback choice, or of undefined, before
  // anything is pressed.
  useEffect(() => report(), [chosen?.id, chosen?.name]);
  // An id set before its album is in the list finds no match, so the first album counts as chosen
  // until it arrives.
  const create = () => askForNewAlbum(groupId, setSelectedId);

  function renderItem({ item: { id } }: { item: { id: string } }) {
    if (id === ALBUM_DEFAULT) return <AddAlbumTile onPress={create} />;
    if (!isHorizontal) return <GroupAlbumComponent groupId={groupId} item={id} needShowMore style={styles.tile} />;
    return (
      <AlbumItemHorizontal
        groupId={groupId}
        item={id}
        isSelection={isSelection}
        isChecked={id === chosen?.id}
        onPressed={setSelectedId}
      />
    );
  }

  return (
    <>
      {isSelection && (
        <MyPrimaryTextButton
          title={t('title_chat_add_image_to_album_create_new')}
          icon={<Plus size={normalize(18)} color={color.primary} />}
          onPress={create}
          style={styles.create}
        />
      )}
      <MyPagedList
        data={isSelection ? albums : [{ id: ALBUM_DEFAULT }, ...albums]}
        extraData={chosen?.id}
        numColumns={callback ? 1 : 2}
        renderItem={renderItem}
        getItemType={({ id }) => (id === ALBUM_DEFAULT ? id : 'album')}
        onRefresh={refresh}
        contentContainerStyle={isHorizontal ? globalStyles.flexGrow : styles.grid}
      />
    </>
  );
}

/**
 * The grid's padding equals a tile's margin, so the space at the edge, padding plus margin,
 * matches the two margins between neighbouring tiles.
 */
const styles = StyleSheet.create({
  grid: { padding: Spacing.xs },
  tile: { margin: Spacing.xs },
  emptyFrame: {
    aspectRatio: 1,
    borderRadius: RadiusSizes.md,
    borderWidth: 1,
    borderStyle: 'dashed',
    ...globalStyles.center,
  },
  caption: { marginTop: Spacing.xls },
  create: { alignSelf: 'flex-start', marginHorizontal: Spacing.md, marginVertical: Spacing.sm },
});
