/*
 * Pages through pictures and videos under a header and above a panel with a carousel, a counter
 * and details of where the entry came from. `index` is the state that ties them together: it
 * follows the gallery, and the header, the panel and the zoom settings are derived from the entry
 * it points to. In edit mode, cropped pictures replace entries in a local list, which reaches the
 * caller only through the Done button. New route params start the whole preview afresh.
 */
import Crop from 'lucide-react-native/icons/crop';
import Download from 'lucide-react-native/icons/download';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSmWhite } from '@/core/ui/text/textVariants';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import { useByClock } from '@/core/utils/hooks/useClock';
import { useComponentSize } from '@/core/utils/hooks/useComponentSize';
import { isUrl } from '@/core/utils/values';
import { GalleryComponent, type GalleryHandle } from '../components/gallery/GalleryComponent';
import { OverlayHeader } from '../components/OverlayHeader';
import { ImageCarousel } from '../components/preview/ImageCarousel';
import { ImageCountView } from '../components/preview/ImageCountView';
import { MapPostOriginInfo, MessageInfoInImage } from '../components/preview/originRows';
import { PreviewPage } from '../components/preview/PreviewPage';
import type { PreviewParams } from '../constants/previewParams';
import { downloadEntry } from '../data/downloadEntry';
import { openCropScreen } from '../data/openCropScreen';
import { clamp } from '../functions/galleryGeometry';
import { addressOf, isExpired, isVideoEntry, recordOf, sourceOf, type PreviewEntry } from '../functions/previewEntry';
import { useViewerKeys } from '../hooks/useViewerKeys';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MY_PREVIEWER_IMAGE]: PreviewParams;
  }
}

const NO_ENTRIES: readonly PreviewEntry[] = [];
/** Android's own. A single tap hides the bars, and has to wait this long for a second one. */
const DOUBLE_TAP_TIME = 300;

/**
 * The position keeps two entries with the same address apart. The address gives a cropped picture
 * a new key, so its page is mounted anew instead of keeping the old picture's state.
 */
const keyOf = (entry: PreviewEntry, index: number) => `${index} ${addressOf(entry)}`;

function ViewHeader({ entry, assetType }: { entry: PreviewEntry; assetType?: string | null }) {
  const { t } = useTranslation();
  const source = sourceOf(entry, assetType);
  // Only an entry that resolves to a full, remote address can be saved; one that is already on the
  // device gets no button.
  const canDownload = isUrl(source) && !isLocalUrl(source);
  return (
    <OverlayHeader
      hideRightComponent={!canDownload}
      rightLabel={t('label_app_download')}
      rightCustomComponent={<Download size={normalize(24)} color="white" />}
      onRightPress={() => downloadEntry(entry)}
    />
  );
}

function Preview(params: PreviewParams) {
  const { images = NO_ENTRIES, assetTypes, isCanEdit, canZoom = true, groupId, renderBottom } = params;
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const pager = useRef<GalleryHandle>(null);
  // `images` only seeds this state. Edits stay here and the caller's array is left as it was.
  const [entries, setEntries] = useState(images);
  // With 3 images an index of 7 becomes 2. The inner `Math.max` keeps the upper bound at 0 for an
  // empty list, where `entry` is then undefined.
  const [index, setIndex] = useState(clamp(params.index ?? 0, 0, Math.max(images.length - 1, 0)));
  const [hasOverlay, setHasOverlay] = useState(true);
  const [isFullscreen, setIsFullscreen] = useState(false);
  const panel = useComponentSize();
  // Escape would throw the edits away.
  const screen = useViewerKeys(!isCanEdit);
  const entry = entries[index];
  // Expiry depends on the time as well as on the entry, so it can change while the same page stays
  // open.
  const hasExpired = useByClock(() => isExpired(entry));
  // Zooming and cropping both hang on this, so a video or an expired entry offers neither.
  const isPicture = !hasExpired && !isVideoEntry(entry, assetTypes?.[index]);
  // A hidden panel stays mounted at opacity 0, because the pages still need its measured height.
  // `pointerEvents` then has to be off as well, or it would catch taps meant for the gallery.
  const isPanelShown = hasOverlay && !isFullscreen;

  // It doesn't set `index` itself. The carousel moves the gallery, and the gallery's
  // `onIndexChange` updates the state, so the two can't disagree about the page.
  const gotoNextPage = (page: number) => pager.current?.setIndex(page);
  // The result goes to the `index` at which cropping began, and into the newest list. It replaces
  // the whole entry and isn't merged into it. Length and order stay the same, so `assetTypes`
  // still matches by position.
  const onEditImage = () => {
    const { aspectRatio, width, height } = params;
    openCropScreen(addressOf(entry), { aspectRatio, width, height }, cropped =>
      setEntries(list => list.map((other, i) => (i === index ? cropped : other))),
    );
  };
  // The caller gets the full list, with unedited entries included. Leaving by any other way
  // doesn't call it, which discards the crops.
  const finishEditing = () => {
    goBack();
    params.callback?.(entries);
  };

  const header = isCanEdit ? (
    <OverlayHeader title={t('title_preview_image_list')} rightText={t('btn_app_done')} onRightPress={finishEditing} />
  ) : (
    <ViewHeader entry={entry} assetType={assetTypes?.[index]} />
  );
  // For an empty list this is `false`, which React renders as nothing, so the counter can't read
  // "1/0". A `renderBottom` from the caller replaces all of it, including the edit button.
  const defaultBottom = entries.length > 0 && (
    <>
      {isCanEdit && isPicture && (
        <View style={styles.editRow}>
          <ImageCountView
            title={t('btn_app_edit')}
            icon={<Crop size={normalize(20)} color="white" />}
            onPress={onEditImage}
          />
        </View>
      )}
      <ImageCarousel data={entries} initialIndex={index} onCenterIndexChange={gotoNextPage} assetTypes={assetTypes} />
      <MyTextSmWhite style={styles.counter}>{`${index + 1}/${entries.length}`}</MyTextSmWhite>
    </>
  );
  return (
    <View ref={screen} style={globalStyles.fill}>
      {hasOverlay && header}
      <GalleryComponent
        ref={pager}
        data={entries}
        keyExtractor={keyOf}
        initialIndex={index}
        onIndexChange={setIndex}
        numToRender={3}
        pinchEnabled={canZoom && isPicture}
        doubleTapEnabled={canZoom && isPicture}
        doubleTapInterval={DOUBLE_TAP_TIME}
        disableVerticalSwipe={entries.length > 1}
        onTap={() => setHasOverlay(shown => !shown)}
        renderItem={page => (
          <PreviewPage
            entry={page.item}
            assetType={assetTypes?.[page.index]}
            panelHeight={panel.size.height}
            onLoad={page.setImageDimensions}
            onShowFullVideo={setIsFullscreen}
          />
        )}
      />
      <View
        onLayout={panel.onLayout}
        pointerEvents={isPanelShown ? 'auto' : 'none'}
        style={[styles.panel, { paddingBottom: bottom + Spacing.xs, opacity: isPanelShown ? 1 : 0 }]}
      >
        {renderBottom ?? defaultBottom}
        <MessageInfoInImage groupId={groupId} messageId={recordOf(entry).messageId ?? params.messageId} />
        <MapPostOriginInfo mapFile={recordOf(entry)} />
      </View>
    </View>
  );
}

/** Pictures and videos on black, to look at and save, or to crop. */
export function MyPreviewImage() {
  const params = useRouteParams(ScreenConstant.MY_PREVIEWER_IMAGE);
  // Opened from a screen above it, the navigator comes back to this one with other media.
  const [opening, setOpening] = useState({ params, count: 0 });
  // Setting state during render makes React run this component again before it renders `Preview`.
  // The new key then remounts it, which resets the entries, the page and the overlay. The
  // comparison is by reference, so `params` must remain the same object between renders; a new one
  // each time would loop.
  if (opening.params !== params) setOpening({ params, count: opening.count + 1 });
  return <Preview key={opening.count} {...opening.params} />;
}

/**
 * The panel is positioned absolutely, so when it grows it covers more of the gallery and doesn't
 * shrink it. The pages learn how much is covered from `panelHeight`.
 */
const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    start: 0,
    end: 0,
    bottom: 0,
    gap: Spacing.xxs,
    paddingTop: Spacing.xs,
    backgroundColor: 'rgba(0,0,0,0.85)',
  },
  editRow: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    paddingHorizontal: Spacing.md,
    marginBottom: Spacing.xs,
  },
  counter: { textAlign: 'center' },
});
