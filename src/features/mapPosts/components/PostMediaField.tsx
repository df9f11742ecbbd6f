/*
 * Lets the writer of a post choose its photos and videos, see them in a row and remove them again.
 * The list belongs to the form around it: the picker and the remove badges both report a complete
 * new list through onChange, and nothing is kept here. The picker is opened with the present
 * choice and the callback in its navigation parameters. The heading counts the files against the
 * same limit that the picker is given.
 */
import Plus from 'lucide-react-native/icons/plus';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { FieldError } from '@/core/ui/forms/FieldError';
import { globalStyles } from '@/core/ui/globalStyles';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { MyLabel } from '@/core/ui/inputs/MyRequiredText';
import { AbsoluteMediaType } from '@/core/ui/media/AbsoluteMediaType';
import { AbsoluteVideoIcon } from '@/core/ui/media/AbsoluteVideoIcon';
import { AssetType } from '@/core/ui/media/assetType';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl, isLocalUrl } from '@/core/utils/files/mediaUrls';
import { MAX_PHOTOS_POST_PICKER } from '@/features/map/constants/posts';
import { PhotoPickerType } from '@/features/media/constants/photoPickerType';
import type { FileList, FileSelectedModel } from '@/features/media/functions/selectedFile';
import { RemoveBadge } from '@/features/posts/components/RemoveBadge';

interface PostMediaFieldProps {
  /**
   * Undefined and empty differ: undefined means nothing has been chosen yet and shows no error,
   * while an empty list shows the message that pictures are required. Removing the last file
   * leaves an empty list, so the message appears then.
   */
  files?: FileList;
  /**
   * Gets the whole list, not just the change.
   */
  onChange: (files: FileList) => void;
}

/**
 * The files and the add button share this side length, so the row keeps one height.
 */
const TILE = normalize(260);

/**
 * Divides the duration of a file that isn't local: 12,500 becomes 12.5 and is cut to 12. A local
 * file's duration is taken as seconds already and only loses its fraction. A missing duration
 * counts as 0 in both cases.
 */
const MILLISECONDS = 1000;
/** In seconds. The server counts in milliseconds. */
const durationOf = ({ uri, duration }: FileSelectedModel) =>
  Math.trunc(isLocalUrl(uri) ? (duration ?? 0) : (duration ?? 0) / MILLISECONDS);

/**
 * The callback is the form's own onChange, so what the picker hands to it replaces the list. The
 * present files go along as `selected`; without them the picker would not know what had been
 * chosen before.
 */
const openPicker = (selected: FileList, callback: (files: FileList) => void) =>
  navigate(ScreenConstant.PHOTO_PICKER, {
    maxSelection: MAX_PHOTOS_POST_PICKER,
    canCrop: false,
    cropperCircleOverlay: false,
    selected,
    assetType: AssetType.All,
    photoPickerType: PhotoPickerType.SEND_TO_MAP,
    callback,
  });

/** The photos and videos of a post that is being written. */
export function PostMediaField({ files, onChange }: PostMediaFieldProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Used for everything that is drawn, while the error below reads `files` itself, because this
  // fallback would make an untouched field look like an emptied one. The uri identifies a file
  // here: it is the React key, and removal filters by it, so entries with the same uri would go
  // together.
  const shown = files ?? [];
  return (
    <View>
      <View style={styles.heading}>
        <MyLabel isRequired style={styles.label}>
          {t('title_create_album_news_image')}
        </MyLabel>
        <MyTextXsGray>{`${shown.length}/${MAX_PHOTOS_POST_PICKER}`}</MyTextXsGray>
      </View>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="always"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.strip}
      >
        {shown.map(file => (
          <View key={file.uri} style={styles.tile}>
            <Thumbnail source={getThumbnailUrl(file.cropUri || file.uri)} style={StyleSheet.absoluteFill} />
            <AbsoluteVideoIcon url={file.name || file.uri} />
            <AbsoluteMediaType url={file.uri} fileName={file.name} duration={durationOf(file)} />
            <RemoveBadge name={file.name} onPress={() => onChange(shown.filter(({ uri }) => uri !== file.uri))} />
          </View>
        ))}
        <MyTouchableOpacity
          aria-label={t('btn_business_image_list_add')}
          style={[styles.tile, globalStyles.center, styles.add, { borderColor: color.interface[30] }]}
          onPress={() => openPicker(shown, onChange)}
        >
          <Plus size={normalize(60)} strokeWidth={1.5} color={color.primary} />
        </MyTouchableOpacity>
      </ScrollView>
      <FieldError text={files?.length === 0 ? t('invalid_create_map_post_images') : undefined} />
    </View>
  );
}

/**
 * The thumbnail fills its tile absolutely, so the tile needs a fixed size, and the hidden overflow
 * clips the picture to the rounded corners.
 */
const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginHorizontal: Spacing.md,
    marginTop: Spacing.smd,
    marginBottom: Spacing.xs,
  },
  label: { marginBottom: 0 },
  strip: { gap: Spacing.xs, paddingHorizontal: Spacing.md },
  tile: { width: TILE, height: TILE, borderRadius: normalize(6), overflow: 'hidden' },
  add: { borderWidth: 1 },
});
