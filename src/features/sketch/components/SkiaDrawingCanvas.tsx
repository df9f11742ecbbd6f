/*
 * Lays out the editor around a canvas that runs in a web view, and handles saving, leaving and the
 * loss of that web view. The drawing itself stays in the store; `link` from the drawing context
 * takes the canvas's events, and `saveSketchImage` has the picture taken and stored. Until the
 * page is ready, a blank paper stands in its place. The header and the undo buttons come after the
 * canvas and its tools, and lie over them.
 */
import { useNavigation } from '@react-navigation/core';
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import Save from 'lucide-react-native/icons/save';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { store, useAppSelector } from '@/core/store/store';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyContainer, MyRow } from '@/core/ui/layout/containers';
import { FontSizes, HeaderSize, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { showError } from '@/core/utils/feedback';
import { describeFileFailure } from '@/core/utils/files/describeFileFailure';
import { wait } from '@/core/utils/timing';
import { BottomTool } from '../constants/tools';
import { CANVAS_SIZE_HEIGHT, CANVAS_SIZE_WIDTH } from '../data/canvasSize';
import { useLeaving } from '../hooks/useLeaving';
import CanvasPage from './canvas/CanvasPage';
import type { CanvasMeasures } from './canvas/canvasTypes';
import { ControlPanel } from './ControlPanel';
import { ControlPanelAbove } from './ControlPanelAbove';
import { useDrawingContext } from './DrawingContext';
import { LayerCover } from './LayerCover';

/**
 * In milliseconds, between storing the picture and leaving. `save` looks at the drawing again
 * after it, so that a stroke made meanwhile isn't left behind.
 */
const PAUSE_BEFORE_CLOSING = 300;

/**
 * Kept outside the component, so the page gets the same object with every render.
 */
const measures: CanvasMeasures = {
  width: CANVAS_SIZE_WIDTH,
  height: CANVAS_SIZE_HEIGHT,
  covers: { top: HeaderSize, bottom: normalize(130) },
  handle: normalize(28),
  // The text popup's. A phone's web view has only the system's.
  font: 'NotoSansKR-Regular, system-ui, sans-serif',
  textSize: FontSizes.xls,
  textSpacing: Spacing.md,
};

/**
 * The page must neither scroll nor bounce under a drawing finger. A `textZoom` of 100 keeps the
 * system's font size from enlarging the text on the canvas.
 */
const webView = {
  style: StyleSheet.absoluteFill,
  scrollEnabled: false,
  overScrollMode: 'never',
  textZoom: 100,
  useExpoDOMWebView: false,
} as const;

/** The editor's body. */
export function SkiaDrawingCanvas() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { currentBottomTool } = useAppSelector(state => state.drawing);
  const { canvasRef, link, saveSketchImage } = useDrawingContext();
  const { askToLeave, leaveSaved } = useLeaving();
  const [isOpen, setIsOpen] = useState(false);
  const [pageNumber, setPageNumber] = useState(0);
  // A ref, because a second press may come before a render: state would still read false in that
  // handler and start a second save.
  const isSaving = useRef(false);

  /** A web view whose process is gone can't be used again. */
  function replacePage() {
    // The link hears of the loss first. Then the blank paper returns, and the new number, used as
    // the page's key, makes React mount a fresh page instead of updating the dead one.
    link.onLost();
    setIsOpen(false);
    setPageNumber(pageNumber + 1);
  }

  async function save() {
    if (isSaving.current) return;
    isSaving.current = true;
    try {
      const { paths, objects } = await saveSketchImage();
      await wait(PAUSE_BEFORE_CLOSING);
      const now = store.getState().drawing;
      // Paths are compared as arrays, since an update in the slice makes a new one; objects are
      // compared by number. If there were 3 objects in the picture and there are 4 now, the editor
      // stays open and can be saved again.
      const isSaved = now.paths === paths && now.objects.length === objects.length;
      // The user may have gone to another screen during the pause, and leaving from there would
      // act on the wrong one.
      if (isSaved && navigation.isFocused()) leaveSaved();
    } catch (error) {
      showError(describeFileFailure(error, t('error_my_ticket_download')));
    }
    // Reached after a failure too, because the error is caught above; otherwise one failed save
    // would block all later ones.
    isSaving.current = false;
  }

  // The order of the children matters: the layer cover lies over the canvas but beneath the
  // control panel, so a press on the canvas ends the layer tool while the panel still takes
  // presses.
  return (
    <MyContainer>
      <MyContainer>
        {!isOpen && (
          <View style={[StyleSheet.absoluteFill, globalStyles.center]}>
            <View style={styles.paper} />
          </View>
        )}
        <CanvasPage
          key={pageNumber}
          ref={canvasRef}
          dom={{ ...webView, onRenderProcessGone: replacePage }}
          measures={measures}
          labels={{
            canvas: t('label_sketch_note_canvas'),
            remove: t('label_sketch_note_remove_object'),
            resize: t('label_sketch_note_resize_object'),
          }}
          onReady={async () => {
            // The paper is taken away when the link has finished, not when the page first reports.
            await link.onReady();
            setIsOpen(true);
          }}
          onStroke={link.onStroke}
          onSelect={link.onSelect}
          onRemove={link.onRemove}
          onPlace={link.onPlace}
          onPicture={link.onPicture}
        />
        {currentBottomTool === BottomTool.LAYER && <LayerCover />}
        <ControlPanel />
      </MyContainer>
      <MyHeader
        hideLine
        showTitleIcon={false}
        titleCustomComponent={<View />}
        leftCustomComponent={<ArrowLeft size={normalize(24)} color="white" />}
        onLeftPress={() => askToLeave()}
        rightLabel={t('btn_app_save')}
        rightCustomComponent={
          <MyRow style={styles.save}>
            <Save size={normalize(16)} color="white" />
            <MyTextSm style={styles.saveText}>{t('btn_app_save')}</MyTextSm>
          </MyRow>
        }
        onRightPress={() => void save()}
        style={styles.header}
      />
      {currentBottomTool === BottomTool.PAINT && <ControlPanelAbove />}
    </MyContainer>
  );
}

/**
 * `paper` has the canvas's own size, so the placeholder and the page cover the same area.
 */
const styles = StyleSheet.create({
  paper: { width: CANVAS_SIZE_WIDTH, height: CANVAS_SIZE_HEIGHT, backgroundColor: '#FFF5C7' },
  header: { position: 'absolute', top: 0, start: 0, end: 0, backgroundColor: 'black' },
  save: {
    alignItems: 'center',
    gap: Spacing.xls,
    paddingVertical: Spacing.xxs,
    paddingHorizontal: Spacing.xsm,
    borderWidth: 1,
    borderColor: 'white',
    borderRadius: normalize(8),
  },
  saveText: { color: 'white' },
});
