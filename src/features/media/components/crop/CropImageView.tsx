/*
 * Lets a person place a picture behind a fixed frame and crops what the frame shows. A new address
 * is measured first; the size found sets the frame and the opening scale and lets the picture
 * mount, and its load marks it as drawn. Gestures, the mouse wheel and turning the frame all
 * change one shared placement of scale and offset. Confirming combines that placement with the
 * picture's size and the frame into the area to cut out.
 */
import RectangleHorizontal from 'lucide-react-native/icons/rectangle-horizontal';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { PixelRatio, Pressable, StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PictureSize } from '@/core/platform/cachedPicture/types';
import { cropper } from '@/core/platform/cropper';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { useWheelZoom } from '@/core/ui/controls/useWheelZoom';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, SCREEN_WIDTH, Spacing } from '@/core/ui/sizes';
import { MyTextWhite } from '@/core/ui/text/textVariants';
import { useIsInFront } from '@/core/ui/useIsInFront';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { describeFileFailure } from '@/core/utils/files/describeFileFailure';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import {
  coverScale,
  framedArea,
  frameOf,
  isTooLargeToCrop,
  MAX_CROP_MEGAPIXELS,
  turnedFrame,
  zoomed,
} from '../../functions/cropGeometry';
import { useColumnLeft } from '../../hooks/useColumnLeft';
import { cropGestures, place, readPlacement, useAnimatedPlacement, type AnimatedPlacement } from './cropGestures';

/**
 * The frame's longer side: the screen's width less a margin on both sides, but not below a minimum
 * on narrow screens.
 */
const LONG_SIDE = Math.max(SCREEN_WIDTH - 2 * normalize(16), normalize(300));
const OPENING = { duration: 300 };
const TURN_DELAY = 100;
const CORNER = 10;
/** Pixels for each point of the frame. A desktop screen has one, which would make a poor picture on a phone. */
const DENSITY = Math.max(PixelRatio.get(), 3);
/** Android decodes a picture at the size of its view, so the view is smaller than a photo and is scaled up. */
const LONGEST_VIEW = 1024;

export interface CropImageViewProps {
  imageUri?: string;
  /** The frame's height divided by its width, before it is turned. */
  aspectRatio?: number;
  /** The result's size in pixels. It decides the frame's shape, and the frame can't be turned then. */
  output?: PictureSize;
  /** Shows a round frame. The result is still the whole square. */
  isCircle?: boolean;
  /** Gets the address of the cropped JPEG. */
  callback: (uri: string) => void;
}

interface MovingPictureProps {
  uri: string;
  size: PictureSize;
  placement: AnimatedPlacement;
  onLoad: () => void;
}

/**
 * The view is laid out at `size * shrink` and scaled by `scale / shrink`, so the two cancel out
 * and `scale` keeps referring to the full picture. For 4096 × 3072, `shrink` is 0.25 and the view
 * 1024 × 768; a scale of 0.1 becomes 0.4, and the picture is 409.6 points wide either way.
 */
function MovingPicture({ uri, size, placement: { scale, x, y }, onLoad }: MovingPictureProps) {
  const shrink = Math.min(LONGEST_VIEW / Math.max(size.width, size.height), 1);
  // The translations stand before the scale, so `x` and `y` are points on the screen and aren't
  // multiplied by it.
  const moved = useAnimatedStyle(
    () => ({ transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() / shrink }] }),
    [scale, x, y, shrink],
  );
  return (
    <Animated.View style={[{ width: size.width * shrink, height: size.height * shrink, flexShrink: 0 }, moved]}>
      <MyImage source={uri} resizeMode="stretch" onLoad={onLoad} containerStyle={globalStyles.fill} />
    </Animated.View>
  );
}

function OrientationButton({
  isPortrait,
  below,
  onPress,
}: {
  /**
   * The text names the other orientation, which a press leads to, while the icon is turned to
   * match the present one.
   */
  isPortrait: boolean;
  /**
   * Counted from the middle of the screen, where `top: '50%'` puts the button: half the frame's
   * height plus a gap.
   */
  below: number;
  onPress: () => void;
}) {
  const { t } = useTranslation();
  return (
    <Pressable role="button" onPress={onPress} style={[styles.turn, { marginTop: below }]}>
      <View style={isPortrait && styles.turned}>
        <RectangleHorizontal size={normalize(20)} color="white" />
      </View>
      <MyTextWhite>
        {t(isPortrait ? 'btn_photo_crop_picker_rotation_horizontal' : 'btn_photo_crop_picker_rotation_vertical')}
      </MyTextWhite>
    </Pressable>
  );
}

/** A frame that stands still, over a picture that the person moves and zooms. */
export function CropImageView({ imageUri, aspectRatio, output, isCircle, callback }: CropImageViewProps) {
  const { t } = useTranslation();
  const window = useWindowInfo();
  const { bottom } = useSafeAreaInsets();
  const isInFront = useIsInFront();
  const ratio = output ? output.height / output.width : (aspectRatio ?? 2 / 3);
  // Picks the width at which the longer side is `LONG_SIDE`. If that is 358, a ratio of 2/3 keeps
  // the width at 358, and a ratio of 2 halves it to 179, so that the height is 358.
  const frameFor = (portrait: boolean) => frameOf(LONG_SIDE / Math.max(ratio, 1), ratio, portrait);
  const [isPortrait, setIsPortrait] = useState(false);
  const [frame, setFrame] = useState(frameFor(false));
  const [picture, setPicture] = useState<PictureSize>();
  // Holds an address instead of a flag, so a new `imageUri` counts as not drawn without any reset.
  const [drawnUri, setDrawnUri] = useState<string>();
  const placement = useAnimatedPlacement();
  // A ref changes at once, so a second press that comes before the next render is turned away too.
  const isCropping = useRef(false);
  const isDrawn = !!imageUri && drawnUri === imageUri;
  const isTooLarge = !!picture && isTooLargeToCrop(picture);
  const tooLargeText = t('error_media_too_large_to_crop').format(MAX_CROP_MEGAPIXELS);

  const measure = useEffectEvent((uri: typeof imageUri) => {
    // Belongs to one address. The cleanup clears it, so a size or failure that comes late for a
    // former picture changes nothing and shows no error.
    let isWanted = true;
    const onDetectUri = (size: PictureSize) => {
      if (!isWanted) return;
      if (isTooLargeToCrop(size)) showError(tooLargeText);
      // Stored even if it is too large: `isTooLarge` is derived from it, and keeps the picture
      // from being mounted and cropped.
      setPicture(size);
      setFrame(frameFor(isPortrait));
      placement.scale.set(withTiming(coverScale(size, frameFor(isPortrait)), OPENING));
      placement.x.set(0);
      placement.y.set(0);
    };
    const tellFailure = () => isWanted && showError(t('error_media_picture_not_loaded'));
    if (uri) cropper.sizeOf(uri).then(onDetectUri, tellFailure);
    return () => void (isWanted = false);
  });
  useEffect(() => measure(imageUri), [imageUri]);

  const turnFrame = (wanted: PictureSize) => {
    if (!picture) return setFrame(wanted);
    const turned = turnedFrame(picture, wanted);
    setFrame(turned.frame);
    // A scale that no longer covers the turned frame is raised to the least one that does; a
    // larger zoom is kept. The picture also returns to the middle, since an offset that suited the
    // old frame could leave a gap in the new one.
    if (placement.scale.get() < turned.leastScale) placement.scale.set(withTiming(turned.leastScale));
    placement.x.set(withTiming(0));
    placement.y.set(withTiming(0));
  };
  const toggleOrientation = () => {
    setIsPortrait(!isPortrait);
    // The new orientation is passed in negated, because `isPortrait` in this closure still has its
    // old value when the timer fires.
    setTimeout(() => turnFrame(frameFor(!isPortrait)), TURN_DELAY);
  };

  const handleCropImage = () => {
    if (!imageUri || isCropping.current) return;
    // Has to come before the test of `isDrawn`: a picture that is too large is never mounted, so
    // it would be reported as not loaded.
    if (isTooLarge) return showError(tooLargeText);
    if (!picture || !isDrawn) return showError(t('error_media_picture_not_loaded'));
    // Without `output` the result follows the frame: 358 × 238.67 points at a density of 3 give
    // 1074 × 716 pixels.
    const size = output ?? { width: Math.round(frame.width * DENSITY), height: Math.round(frame.height * DENSITY) };
    isCropping.current = true;
    showLoading();
    // The address is handed on if this screen is still in front when the crop ends, and is dropped
    // otherwise. A failure is shown in either case.
    cropper
      .crop(imageUri, framedArea(readPlacement(placement), picture, frame), size)
      .finally(() => {
        // `finally` stands before `then`, so the loading sign is gone and a new crop is possible
        // before the callback runs or an error appears.
        isCropping.current = false;
        hideLoading();
      })
      .then(
        uri => isInFront() && callback(uri),
        error => showError(describeFileFailure(error)),
      );
  };

  // Does nothing until the size is known, as `zoomed` needs it together with the frame.
  const wheelRef = useWheelZoom((factor, focus) => {
    if (picture) place(placement, zoomed(readPlacement(placement), factor, focus, picture, frame));
  });
  // In window coordinates, so the column's left edge is added: with an edge at 300 and a width of
  // 390, `x` is 495.
  const centre = { x: useColumnLeft() + window.width / 2, y: window.height / 2 };
  // Shared by the frame and the border drawn over it, so their outlines match. Half the width
  // makes a true circle when the ratio is 1.
  const shape = { ...frame, borderRadius: isCircle ? frame.width / 2 : CORNER };
  return (
    <View ref={wheelRef} style={globalStyles.fill}>
      <GestureDetector gesture={cropGestures(placement, picture, frame, centre)}>
        <View collapsable={false} style={[globalStyles.fill, globalStyles.center]}>
          <View testID="crop-frame" style={[styles.frame, shape, !imageUri && styles.empty, isDrawn && styles.ground]}>
            {imageUri && picture && !isTooLarge ? (
              <MovingPicture uri={imageUri} size={picture} placement={placement} onLoad={() => setDrawnUri(imageUri)} />
            ) : null}
            <View pointerEvents="none" style={[styles.border, shape]} />
          </View>
        </View>
      </GestureDetector>
      {!output && (
        <OrientationButton
          isPortrait={isPortrait}
          below={frame.height / 2 + normalize(16)}
          onPress={toggleOrientation}
        />
      )}
      <MyPrimaryBottomButton
        isHideDivider
        title={t('btn_photo_crop_picker_confirm')}
        color="transparent"
        titleColor="white"
        onPress={handleCropImage}
        style={[styles.confirm, { bottom }]}
        styleButton={styles.confirmBorder}
      />
    </View>
  );
}

/**
 * `frame` hides what sticks out of it and centres its content, so an offset of 0 puts the
 * picture's middle in the middle of the frame.
 */
const styles = StyleSheet.create({
  frame: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' },
  empty: { backgroundColor: '#EEEEEE' },
  /** Seen through a picture's transparent parts, which are cropped with it. */
  ground: { backgroundColor: 'white' },
  border: { position: 'absolute', borderWidth: 2, borderColor: '#00FFAA' },
  turn: {
    position: 'absolute',
    top: '50%',
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    height: normalize(44),
    paddingHorizontal: Spacing.md,
    borderRadius: normalize(8),
    backgroundColor: '#0A0A0A99',
  },
  turned: { transform: [{ rotate: '90deg' }] },
  confirm: { position: 'absolute', start: 0, end: 0 },
  confirmBorder: { borderWidth: normalize(1), borderColor: 'white' },
});
