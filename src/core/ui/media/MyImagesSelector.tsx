/*
 * Shows the picked media as a strip of tiles beside an "add" tile, and opens the picker and the
 * previewer. The list lives in local state seeded from `items`. Picks and removals go through
 * `change`, which updates that state and then tells the parent, while the ref's `setItems` updates
 * the state alone. A parent may therefore store the list itself or leave it to this component.
 */
import { useImperativeHandle, useState } from 'react';
import type { ReactNode, Ref } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { ImageStyle, StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import type { RouteParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { MyLabel } from '../inputs/MyRequiredText';
import { MyRow } from '../layout/containers';
import { Spacing } from '../sizes';
import { MyTextXsGray } from '../text/textVariants';
import { AssetType, DEFAULT_IMAGE_HEIGHT, DEFAULT_IMAGE_WIDTH } from './assetType';
import { ImageItemView, MediaPickerDefault, shownUri, type MediaItem } from './MediaTiles';

export interface MyImagesSelectorHandle<Item> {
  /** Doesn't call `onDataChanged`. */
  setItems(items: readonly Item[]): void;
}

interface MyImagesSelectorProps<Item extends MediaItem> {
  items?: readonly Item[];
  /** After a pick and after a removal. */
  onDataChanged?: (items: readonly Item[]) => void;
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  isRequired?: boolean;
  maxCount?: number;
  canEdit?: boolean;
  /** Taps open the picker and the preview. */
  canAction?: boolean;
  /** Between the label and the tiles. */
  extensionView?: ReactNode;
  assetType?: AssetType;
  isAgreeGifFile?: boolean;
  canCrop?: boolean;
  /** The size that pictures are cropped to. */
  width?: number;
  height?: number;
  cropperCircleOverlay?: boolean;
  aspectRatio?: number;
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  imageListStyle?: StyleProp<ViewStyle>;
  ref?: Ref<MyImagesSelectorHandle<Item>>;
}

type PickerParams = RouteParams[typeof ScreenConstant.PHOTO_PICKER];

/**
 * Typed `never[]` so that it can stand in for a list of any item type.
 */
const NO_ITEMS: never[] = [];

/** Local state that resets when `items` changes by value, since the parent may create a new array on every render. */
function useItems<Item extends MediaItem>(items: readonly Item[] = NO_ITEMS) {
  // The serialised form is what gets compared, so a new array with equal contents keeps the user's
  // changes.
  const given = JSON.stringify(items);
  const [state, setState] = useState({ given, list: items });
  // Setting state during render makes React render again at once, before the children, so tiles of
  // the old list never appear.
  if (state.given !== given) setState({ given, list: items });
  // A local change is stored with the current `given`, which marks it as newer than the parent's
  // list. Say the parent passes [a] and the user adds b: [a, b] stays while the parent keeps
  // passing [a], and gives way once it passes something else, such as [c].
  return [state.list, (list: readonly Item[]) => setState({ given, list })] as const;
}

/** A form field for photos and, optionally, videos. */
export function MyImagesSelector<Item extends MediaItem>({ ref, ...props }: MyImagesSelectorProps<Item>) {
  const { label, maxCount = 5, canEdit = true, canAction = true, onDataChanged } = props;
  const { t } = useTranslation();
  const [items, setItems] = useItems(props.items);
  // There is no dependency list, so the handle is renewed with each render. A `setItems` kept from
  // an earlier render would store an outdated `given`, and the next render would throw its list
  // away.
  useImperativeHandle(ref, () => ({ setItems }));

  const change = (list: readonly Item[]) => {
    setItems(list);
    onDataChanged?.(list);
  };
  // The picker calls back much later, so use the latest handler and not a stale closure.
  const latestChange = useShadowValue(change);
  // The picker receives the current selection along with the limit. Nothing here cuts a list down
  // to `maxCount`, which otherwise serves only the counter.
  const pick = () =>
    navigate(ScreenConstant.PHOTO_PICKER, {
      maxSelection: maxCount,
      selected: items as PickerParams['selected'],
      isAgreeGifFile: props.isAgreeGifFile ?? true,
      assetType: props.assetType ?? AssetType.Photos,
      canCrop: props.canCrop ?? true,
      width: props.width ?? DEFAULT_IMAGE_WIDTH,
      height: props.height ?? DEFAULT_IMAGE_HEIGHT,
      cropperCircleOverlay: props.cropperCircleOverlay ?? false,
      aspectRatio: props.aspectRatio,
      // The list that comes back replaces the current one and is not appended to it.
      callback: (list: readonly MediaItem[]) => latestChange.current(list as readonly Item[]),
    });
  // `images` and `assetTypes` are parallel arrays, so both must be mapped from the same items in
  // the same order. A cropped version is previewed in preference to the original.
  const preview = (index: number) =>
    navigate(ScreenConstant.MY_PREVIEWER_IMAGE, {
      images: items.map(shownUri),
      index,
      assetTypes: items.map(({ type }) => type),
    });

  // Without `canEdit` the counter, the "add" tile and the remove buttons disappear, and
  // `ImageItemView` drops the preview tap as well. Removal goes by `uri`, so items that share one
  // leave together.
  return (
    <View style={props.style}>
      {label ? (
        <MyRow style={styles.label}>
          <MyLabel isRequired={props.isRequired} style={props.labelStyle}>
            {label}
          </MyLabel>
          {canEdit && <MyTextXsGray>{`${items.length}/${maxCount}`}</MyTextXsGray>}
        </MyRow>
      ) : null}
      {props.extensionView}
      <MyRow>
        {canEdit && <MediaPickerDefault aria-label={label} onPress={canAction ? pick : undefined} />}
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={props.imageListStyle ?? [styles.strip, { paddingStart: canEdit ? Spacing.xs : 0 }]}
        >
          {items.map((item, index) => (
            <ImageItemView
              key={item.id ?? index}
              aria-label={`${t('title_group_media_files_images')} ${index + 1}`}
              item={item}
              canEdit={canEdit}
              imageStyle={props.imageStyle}
              onPress={canAction ? () => preview(index) : undefined}
              onRemove={() => change(items.filter(({ uri }) => uri !== item.uri))}
            />
          ))}
        </ScrollView>
      </MyRow>
    </View>
  );
}

const styles = StyleSheet.create({
  label: { justifyContent: 'space-between' },
  strip: { flexGrow: 1, gap: Spacing.xs, paddingEnd: Spacing.md },
});
