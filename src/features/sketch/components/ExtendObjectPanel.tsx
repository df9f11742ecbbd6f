/*
 * Puts pictures, texts and stickers on the active layer of the drawing. Pictures come from the
 * photo picker, texts from a popup and stickers from a grid that opens above the buttons; all
 * three end in `add`, which completes the object and dispatches it. The open sticker set is local
 * state, while the active layer and the selected object come from the drawing slice. The opacity
 * slider is there as long as an object is selected.
 */
import ImagePlus from 'lucide-react-native/icons/image-plus';
import Type from 'lucide-react-native/icons/type';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { LayoutRectangle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { SvgText } from '@/core/ui/images/SvgText';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { uuid } from '@/core/utils/identity';
import type { DrawingObject } from '../constants/records';
import { drawingOf, emojiStickers, rainbowStickers, snoopyStickers } from '../constants/stickers';
import { ObjectType } from '../constants/tools';
import { addObject, setActiveObject } from '../data/drawingSlice';
import { emitOpacityNow } from '../data/objectOpacity';
import { OpacitySlider } from './OpacitySlider';
import { panelContent } from './panelContent';

const ExtendObjectType = {
  IMAGE: 'image',
  TEXT: 'text',
  SNOOPY: 'snoopy',
  RAINBOW: 'rainbow',
  EMOJI: 'emoji',
} as const;

/**
 * Just the kinds that open a grid. `StickerSet` is derived from these keys, so the image and text
 * buttons can't be taken for an open set, and a set added here is accepted by `setOpenSet`.
 */
const stickerSets = {
  [ExtendObjectType.SNOOPY]: snoopyStickers,
  [ExtendObjectType.RAINBOW]: rainbowStickers,
  [ExtendObjectType.EMOJI]: emojiStickers,
};
type StickerSet = keyof typeof stickerSets;

/**
 * Pictures are inserted at this size whatever the photo measures; a photo of 4000 by 3000 gets 150
 * by 150 too.
 */
const IMAGE_SIZE = { width: 150, height: 150 };
const STICKER_SIZE = { width: 120, height: 120 };

/** Inserts pictures, texts and stickers, and fades the selected one. */
export function ExtendObjectPanel() {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const { activeLayerId, activeObjectId } = useAppSelector(state => state.drawing);
  const [openSet, setOpenSet] = useState<StickerSet>();

  // Callers give the type, content and size; the id and the layer are filled in here. The picker
  // and the popup keep the `add` of the render that opened them, so their object goes to the layer
  // that was active at that moment.
  function add(object: Omit<DrawingObject, 'id' | 'layerId'>) {
    emitOpacityNow();
    dispatch(addObject({ ...object, id: uuid(), layerId: activeLayerId }));
  }

  const pickImage = () =>
    push(ScreenConstant.PHOTO_PICKER, {
      maxSelection: 1,
      canCrop: true,
      cropperCircleOverlay: false,
      callback([photo]) {
        // Leaving without a photo, or with one that lacks an address or a measure, adds nothing.
        // Width and height serve as a check here and aren't passed on.
        if (!photo?.uri || !photo.width || !photo.height) return;
        // A lone GIF comes without a crop, and shows its first frame.
        add({ type: ObjectType.IMAGE, uri: photo.cropUri ?? photo.uri, ...IMAGE_SIZE });
      },
    });

  function addText() {
    setOpenSet(undefined);
    // This comes before the selection is cleared, while the object that the slider was fading is
    // still the selected one.
    emitOpacityNow();
    dispatch(setActiveObject());
    openModal(ModalName.TEXT_POPUP, {
      hint: t('hint_sketch_note_extend_object_text'),
      isMultipleLine: true,
      maxCount: 300,
      // The object is made on confirming, not on opening the popup. Its size is that of the
      // laid-out text, so without a layout there is nothing to add.
      onConfirm(text: string, layout?: LayoutRectangle) {
        if (layout) add({ type: ObjectType.TEXT, text, width: layout.width, height: layout.height });
      },
    });
  }

  // Closes the grid after one sticker; a second one needs the set opened again.
  function addSticker(uri: string) {
    add({ type: ObjectType.STICKER, uri, ...STICKER_SIZE });
    setOpenSet(undefined);
  }

  // The explicit `Icon: undefined` gives these entries the same fields as the other two, so that
  // the list can be destructured alike. Pressing the button of the open set leaves it open.
  const setButton = (id: StickerSet, title: string) => ({ id, title, Icon: undefined, onPress: () => setOpenSet(id) });
  const buttons = [
    {
      id: ExtendObjectType.IMAGE,
      title: t('title_sketch_note_extend_object_image'),
      Icon: ImagePlus,
      onPress: pickImage,
    },
    { id: ExtendObjectType.TEXT, title: t('title_sketch_note_extend_object_text'), Icon: Type, onPress: addText },
    setButton(ExtendObjectType.SNOOPY, t('title_sketch_note_extend_object_snoopy')),
    setButton(ExtendObjectType.RAINBOW, t('title_sketch_note_extend_object_rainbow')),
    setButton(ExtendObjectType.EMOJI, t('title_sketch_note_extend_object_emoji')),
  ];
  // The stickers themselves serve as keys, so a set must not hold the same one twice. Their spoken
  // labels count from 1: the sticker at index 0 is number 1.
  return (
    <View style={styles.panel}>
      {activeObjectId ? <OpacitySlider /> : null}
      {openSet && (
        <ScrollView style={styles.grid} contentContainerStyle={styles.tiles}>
          {stickerSets[openSet].map((sticker, i) => (
            <MyTouchableOpacity
              key={sticker}
              aria-label={t('label_sketch_note_sticker').format(i + 1)}
              onPress={() => addSticker(sticker)}
              style={styles.tile}
            >
              <SvgText text={drawingOf(sticker)} width={normalize(50)} height={normalize(50)} />
            </MyTouchableOpacity>
          ))}
        </ScrollView>
      )}
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.buttons}>
        {buttons.map(({ id, title, Icon, onPress }) => (
          <MyTouchableOpacity key={id} onPress={onPress} style={[styles.button, id === openSet && styles.open]}>
            {Icon && <Icon size={normalize(18)} color="white" />}
            <MyTextXs style={styles.title}>{title}</MyTextXs>
          </MyTouchableOpacity>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * A tile a quarter of the row wide makes four columns, and the aspect ratio of 1 keeps the tiles
 * square. The grid's height is fixed, so a longer set scrolls.
 */
const styles = StyleSheet.create({
  panel: { backgroundColor: 'rgba(0,0,0,0.75)' },
  grid: { height: normalize(200), flexGrow: 0 },
  tiles: { ...panelContent, flexDirection: 'row', flexWrap: 'wrap' },
  tile: { ...globalStyles.center, width: '25%', aspectRatio: 1 },
  buttons: { flexGrow: 1, justifyContent: 'center', gap: Spacing.xls, padding: Spacing.xs },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xxs,
    minHeight: normalize(36),
    paddingHorizontal: Spacing.xsm,
    borderRadius: normalize(18),
    backgroundColor: 'rgba(255,255,255,0.14)',
  },
  open: { backgroundColor: '#8653F5' },
  title: { color: 'white' },
});
