/*
 * Covers its parent with a list of albums to choose from. A press on a row hands that album's
 * title to `onChoose`, and nothing here closes the list or remembers the choice, so both are left
 * to the parent. An entry without a title stands for all media, and its `undefined` is passed on
 * as it is.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { MyDivider } from '@/core/ui/layout/dividers';
import { MyList } from '@/core/ui/lists/MyList';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatNumber } from '@/core/utils/number';
import type { Album } from '../../data/loadAlbums';

interface AlbumOverlayProps {
  albums: readonly Album[];
  /** Without a title for all media. */
  onChoose: (title: string | undefined) => void;
}

/**
 * `title` decides two things. When it is undefined, the row shows the translated name for all
 * media and leaves the count out. Otherwise it shows the title with the formatted count below. An
 * empty string still counts as a title here.
 */
function AlbumRow({
  album: { title, count, thumbnail },
  onChoose,
}: { album: Album } & Omit<AlbumOverlayProps, 'albums'>) {
  const { t } = useTranslation();
  return (
    <MyTouchableOpacity onPress={() => onChoose(title)} style={styles.row}>
      <MyImage source={thumbnail} childrenError={<ErrorImageDefault />} containerStyle={styles.thumbnail} />
      <View style={globalStyles.fill}>
        <MyTextMedium autolink={false} numberOfLines={1}>
          {title ?? t('title_photo_picker_album_all')}
        </MyTextMedium>
        {title !== undefined && <MyTextSmGray numberOfLines={1}>{formatNumber(count)}</MyTextSmGray>}
      </View>
    </MyTouchableOpacity>
  );
}

/**
 * Declared outside the component so that the list gets the same separator type at each render. An
 * inline function would be a new type each time, and React would mount the lines anew.
 */
const Line = () => <MyDivider isDark />;

export function AlbumOverlay({ albums, onChoose }: AlbumOverlayProps) {
  const { color } = useTheme();
  return (
    <View style={[StyleSheet.absoluteFill, { backgroundColor: color.background.primary }]}>
      <MyList
        data={albums}
        ItemSeparatorComponent={Line}
        renderItem={({ item }) => <AlbumRow album={item} onChoose={onChoose} />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.md,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
  },
  thumbnail: { width: normalize(80), height: normalize(80), borderRadius: RadiusSizes.md, overflow: 'hidden' },
});
