/*
 * Draws a form's attachments as a horizontal strip of tiles under a header with a label and a
 * count. It holds no list of its own: `files` comes from the caller, and adding, removing and
 * opening a document are reported through callbacks, so a tile appears or goes only when the
 * caller passes a new list. Pictures are the exception, as a press on one navigates straight to
 * the image viewer. Whether a file is a picture is decided by its name alone, and the same test
 * picks the tile's face, the press action and the viewer's pages.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { TitleFileName, TitleFileSize, TitleMaxFileUpload, ViewTitleFileAttach } from '@/core/ui/forms/formKit';
import { globalStyles } from '@/core/ui/globalStyles';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { getImageFromExtensionFile } from '@/core/ui/media/documentIcon';
import { MediaPickerDefault } from '@/core/ui/media/MediaTiles';
import { LineSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isImage } from '@/core/utils/files/kinds';
import { formatBytes } from '@/core/utils/files/limits';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { RemoveBadge } from './RemoveBadge';

/**
 * Generic over the file type, so that the callbacks hand back the caller's own, possibly richer,
 * file objects without a cast.
 */
interface HorizontalUploadFileProps<File extends UploadFile> {
  files?: readonly File[] | null;
  /** A press on a file that is no picture. Pictures open in the viewer. */
  viewFileAttach?: (file: File) => void;
  /**
   * `position` is the index in the full `files` list, not among the pictures. Use it to tell apart
   * two entries for the same file, which a search by name or identity could not.
   */
  removeItemFile?: (file: File, position: number) => void;
  /** A press on the add tile. */
  handleDocumentSelection?: () => void;
  /** Disables the add tile. */
  isDisable?: boolean;
  /**
   * Also read out as part of the add tile's label, after the word for adding.
   */
  labelText?: string;
  labelStyle?: StyleProp<TextStyle>;
  /**
   * Counts as true when left out, so an optional attachment field has to pass `false`.
   */
  isRequire?: boolean;
  /** Only shown in the count: the caller limits the files. */
  maxFiles?: number;
  /** Shows the remove buttons. */
  canAction?: boolean;
  /** In place of the count. */
  rightHeader?: ReactNode;
  styles?: StyleProp<ViewStyle>;
}

/**
 * Uses `||` rather than `??`, so an empty `name` also gives way to `origin_name`. The result is
 * always a string, which the labels and the keys rely on.
 */
const nameOf = (file: UploadFile) => file.name || file.origin_name || '';
const isPicture = (file: UploadFile) => isImage(nameOf(file));
/**
 * A cropped version wins over the file itself, and `url` wins over `uri`. Tile and viewer both go
 * through here, so they show the same version of a picture.
 */
const addressOf = (file: UploadFile) => file.cropUri || getImageUrl(file.url || file.uri);

/**
 * A picture fills the tile absolutely, ignoring its padding, while any other file gets an icon,
 * its name and its size stacked in the centre.
 */
const FileFace = ({ file }: { file: UploadFile }) =>
  isPicture(file) ? (
    <MyImage source={addressOf(file)} containerStyle={StyleSheet.absoluteFill} childrenError={<ErrorImageDefault />} />
  ) : (
    <>
      {getImageFromExtensionFile(nameOf(file), false, false, normalize(30))}
      <TitleFileName autolink={false} numberOfLines={1} style={looks.name}>
        {nameOf(file)}
      </TitleFileName>
      <TitleFileSize>{formatBytes(file.size)}</TitleFileSize>
    </>
  );

/** A form's attachments as a row of tiles, after a tile that adds more. */
export function HorizontalUploadFileComponent<File extends UploadFile>(props: HorizontalUploadFileProps<File>) {
  // These defaults apply only to undefined. An explicit `canAction={false}` hides the remove
  // badges but leaves the add tile, which `isDisable` controls separately.
  const { isDisable = false, isRequire = true, maxFiles = 5, canAction = true } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  const files = props.files ?? [];
  const label = props.labelText ?? t('title_extend_message_add_file');
  const tile = [looks.tile, { borderColor: color.interface[30] }];

  // The viewer gets the pictures only, so the index must be taken from the filtered list. With
  // a.jpg, b.pdf and c.png, a press on c.png sends two images and index 1, where its index in
  // `files`, 2, would point past the end. `indexOf` compares by identity, so `file` must be the
  // very object from `files`.
  const view = (file: File) => {
    if (!isPicture(file)) return props.viewFileAttach?.(file);
    const pictures = files.filter(isPicture);
    navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: pictures.map(addressOf), index: pictures.indexOf(file) });
  };

  return (
    <View style={[looks.box, props.styles]}>
      <View style={looks.header}>
        <ViewTitleFileAttach isRequired={isRequire} style={props.labelStyle}>
          {label}
        </ViewTitleFileAttach>
        {props.rightHeader ?? <TitleMaxFileUpload>{`${files.length}/${maxFiles}`}</TitleMaxFileUpload>}
      </View>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="always"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={looks.tiles}
      >
        <MediaPickerDefault
          aria-label={`${t('title_announcement_list_add')}: ${label}`}
          disable={isDisable}
          onPress={() => props.handleDocumentSelection?.()}
        />
        {files.map((file, position) => (
          // oxlint-disable-next-line react/no-array-index-key -- one file may be attached twice
          <View key={`${position} ${nameOf(file)}`}>
            <MyTouchableOpacity aria-label={nameOf(file)} style={tile} onPress={() => view(file)}>
              <FileFace file={file} />
            </MyTouchableOpacity>
            {canAction && (
              <RemoveBadge
                name={nameOf(file)}
                size={normalize(18)}
                onPress={() => props.removeItemFile?.(file, position)}
              />
            )}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * `overflow: 'hidden'` clips a picture to the tile's rounded corners. The remove badge is a
 * sibling of the tile, not a child, and so isn't clipped with it.
 */
const looks = StyleSheet.create({
  box: { marginTop: Spacing.smd, gap: Spacing.xs },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginHorizontal: Spacing.md,
  },
  tiles: { gap: Spacing.xs, paddingHorizontal: Spacing.md },
  tile: {
    ...globalStyles.center,
    width: normalize(80),
    height: normalize(80),
    padding: Spacing.xxs,
    borderWidth: LineSizes.xs,
    borderRadius: RadiusSizes.md,
    overflow: 'hidden',
  },
  name: { maxWidth: '100%', marginTop: Spacing.xxxs },
});
