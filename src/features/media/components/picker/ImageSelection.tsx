/*
 * Draws one square of the picker's grid, which is an empty filler, an action such as the camera,
 * or a media file. The kind of `item` picks the branch: a string is one of the special cells, an
 * object is a file. An action cell looks up its icon, text and callback in a table. A file cell
 * reads its own state from the store and reports presses through the callbacks, so nothing here
 * changes the selection itself.
 */
import Camera from 'lucide-react-native/icons/camera';
import FolderOpen from 'lucide-react-native/icons/folder-open';
import MapPin from 'lucide-react-native/icons/map-pin';
import Pencil from 'lucide-react-native/icons/pencil';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { useAppSelector } from '@/core/store/store';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { MyPressable, MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { AbsoluteMediaType } from '@/core/ui/media/AbsoluteMediaType';
import { normalize, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { isForMap, type PhotoPickerType } from '../../constants/photoPickerType';
import { getCameraRollSelected, getIdTickedSelector } from '../../data/cameraRollSelectors';
import { getIndexSelected, type FileSelectedModel } from '../../functions/selectedFile';
import { SelectedIndexBadge } from '../SelectedIndexBadge';

/**
 * A third of the screen, to match three columns. On a screen 390 wide it is 130, and the preview
 * area at the bottom of a picture is then about 43 high. It is computed once, when the module
 * loads.
 */
export const IMAGE_ITEM_WIDTH = SCREEN_WIDTH / 3;
/**
 * In milliseconds. It is shorter than React Native's default of 500, so a long press is recognised
 * soon.
 */
const LONG_PRESS_TIME = 150;

/** The cells that show no file. Only a browser has the one that opens the file dialog. */
export const ImageType = {
  ITEM_CAPTURE: 'ITEM_CAPTURE',
  ITEM_NOTE: 'ITEM_NOTE',
  ITEM_BROWSE: 'ITEM_BROWSE',
  ITEM_EMPTY: 'ITEM_EMPTY',
} as const;
/**
 * The same name serves as value and type. Each key equals its value above, which is what makes
 * `keyof` give the right strings, so a new entry has to keep that.
 */
export type ImageType = keyof typeof ImageType;

/**
 * `Item` lets the inner cells narrow `item` to the kind that they can draw, while the callbacks
 * stay the same for all of them.
 */
export interface ImageSelectionProps<Item = FileSelectedModel | ImageType> {
  item: Item;
  /**
   * Exactly 1 switches a file cell to single selection. Undefined doesn't.
   */
  maxSelection?: number;
  photoPickerType?: PhotoPickerType;
  onSelected: (file: FileSelectedModel) => void;
  onLongSelected: (file: FileSelectedModel) => void;
  onPreviewImage: (file: FileSelectedModel) => void;
  onCapture: () => void;
  onWriteNote: () => void;
  onBrowse: () => void;
}

/**
 * `handler` is the name of a prop and not a function, because the callbacks are known only at
 * render. A new action needs an entry here, a key in `ImageType` and a callback in the props.
 */
const ACTIONS = {
  ITEM_CAPTURE: { Icon: Camera, text: 'btn_camera_capture', ground: '#F2F2F4', handler: 'onCapture' },
  ITEM_NOTE: { Icon: Pencil, text: 'btn_camera_note', ground: '#FFF8D6', handler: 'onWriteNote' },
  ITEM_BROWSE: { Icon: FolderOpen, text: 'btn_photo_picker_browse', ground: '#EFE9FC', handler: 'onBrowse' },
} as const;

function ActionCell(props: ImageSelectionProps<keyof typeof ACTIONS>) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { Icon, text, ground, handler } = ACTIONS[props.item];
  return (
    <MyTouchableOpacity onPress={() => props[handler]()} style={[styles.action, { backgroundColor: ground }]}>
      <Icon size={normalize(28)} color={color.interface[80]} strokeWidth={1.5} />
      <MyTextSm numberOfLines={1}>{t(text)}</MyTextSm>
    </MyTouchableOpacity>
  );
}

/** Each cell follows its own number, so that a change of the selection doesn't render the grid. */
function MediaCell({ item, maxSelection, photoPickerType, ...props }: ImageSelectionProps<FileSelectedModel>) {
  const { onSelected, onLongSelected, onPreviewImage } = props;
  const { t } = useTranslation();
  // The place of the file in the selection. Above 0 the cell counts as ticked, so the first
  // selected file has to have 1.
  const index = useAppSelector(state => getIndexSelected(item, getCameraRollSelected(state)));
  // The anchor is the one file whose uri the store holds as the ticked id. It gets a dark layer
  // over the picture.
  const isAnchor = useAppSelector(state => getIdTickedSelector(state) === item.uri);
  // With single selection a long press does the same as a short one, as there is no range to
  // select. The lower third is a sibling laid over the selecting area and not a child of it, so a
  // press there opens the preview without changing the selection.
  const isSingleSelect = maxSelection === 1;
  return (
    <>
      <Pressable
        role="checkbox"
        aria-checked={index > 0}
        aria-label={item.name ?? t('title_group_media_files_images')}
        delayLongPress={LONG_PRESS_TIME}
        onPress={() => onSelected(item)}
        onLongPress={() => (isSingleSelect ? onSelected : onLongSelected)(item)}
        {...spaceKey(() => onSelected(item))}
        style={styles.picture}
      >
        <MyImage source={item.uri} childrenError={<ErrorImageDefault />} containerStyle={globalStyles.fill} />
        {isAnchor && <View style={styles.anchor} />}
        <SelectedIndexBadge index={index} isSingleSelect={isSingleSelect} style={styles.badge} />
      </Pressable>
      <MyPressable
        aria-label={`${t('label_media_preview')}: ${item.name ?? ''}`}
        onPress={() => onPreviewImage(item)}
        style={styles.lowerThird}
      >
        <AbsoluteMediaType showIconZoom fileName={item.name} url={item.uri} duration={item.duration} />
        {isForMap(photoPickerType) && item.location && (
          <View style={styles.pin}>
            <MapPin size={normalize(14)} color="white" />
          </View>
        )}
      </MyPressable>
    </>
  );
}

/** One square of the picker's grid. */
export function ImageSelectionMemo({ item, ...props }: ImageSelectionProps) {
  // Has to come before the string check below: the filler is a string too, but has no entry in
  // `ACTIONS`, so `ActionCell` would fail on it.
  if (item === ImageType.ITEM_EMPTY) return <View style={styles.cell} />;
  return (
    <View style={styles.cell}>
      {typeof item === 'string' ? <ActionCell {...props} item={item} /> : <MediaCell {...props} item={item} />}
    </View>
  );
}

/**
 * A cell sets only its height, and its width comes from the list's column. The padding of 1 leaves
 * a gap of 2 between neighbouring pictures.
 */
const styles = StyleSheet.create({
  cell: { height: IMAGE_ITEM_WIDTH, padding: 1 },
  action: { ...globalStyles.center, flex: 1, gap: Spacing.xxs, paddingHorizontal: Spacing.xxs },
  picture: { flex: 1, backgroundColor: '#F2F2F4' },
  anchor: { ...globalStyles.absoluteFill, backgroundColor: 'rgba(0,0,0,0.3)' },
  badge: { position: 'absolute', top: Spacing.xls, end: Spacing.xls },
  lowerThird: { position: 'absolute', start: 0, end: 0, bottom: 0, height: IMAGE_ITEM_WIDTH / 3 },
  pin: {
    position: 'absolute',
    end: Spacing.xls,
    bottom: Spacing.xls,
    padding: normalize(3),
    borderRadius: normalize(10),
    backgroundColor: '#0A0A0A99',
  },
});
