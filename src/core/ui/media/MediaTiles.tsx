import CircleX from 'lucide-react-native/icons/circle-x';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import type { ImageStyle, StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { isVideo } from '@/core/utils/files/kinds';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { MyTouchableOpacity } from '../buttons/touchables';
import { globalStyles } from '../globalStyles';
import { ErrorImageDefault } from '../images/ErrorImageDefault';
import { MyImage } from '../images/MyImage';
import { normalize, RadiusSizes } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { PlayButton } from './PlayButton';

/** Any other fields from the picker are passed through unchanged. */
export interface MediaItem {
  /** Local path of a picked file, address of a stored one. */
  uri?: string;
  cropUri?: string;
  /** A MIME type for picked files, "photo" or "video" for stored ones. */
  type?: string;
  id?: string | number | null;
}

/** The placeholder URI of the "add" tile. */
export const ITEM_DEFAULT = 'ITEM_DEFAULT';

export const shownUri = ({ cropUri, uri }: MediaItem) => cropUri || uri;

const TILE = normalize(80);

interface MediaPickerDefaultProps {
  size?: number;
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
  disable?: boolean;
  'aria-label'?: string;
}

/** The "add" tile. */
export function MediaPickerDefault({ size = TILE, style, onPress, disable, ...props }: MediaPickerDefaultProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <MyTouchableOpacity
      aria-label={props['aria-label'] ?? t('btn_business_image_list_add')}
      disabled={disable || !onPress}
      onPress={onPress}
      style={[styles.tile, globalStyles.center, { width: size, height: size, borderColor: color.interface[30] }, style]}
    >
      <Plus size={normalize(24)} color={color.interface[60]} />
    </MyTouchableOpacity>
  );
}

interface ImageNormalProps {
  item: MediaItem;
  onPress?: () => void;
  onRemove?: () => void;
  canEdit?: boolean;
  imageStyle?: StyleProp<ImageStyle>;
  'aria-label'?: string;
}

/** The picture and its remove button. They are siblings, because nested buttons aren't accessible. */
export function ImageNormal({ item, onPress, onRemove, canEdit, imageStyle, ...props }: ImageNormalProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  return (
    <>
      <MyTouchableOpacity
        aria-label={props['aria-label']}
        disabled={!onPress}
        onPress={onPress}
        style={globalStyles.fill}
      >
        <MyImage
          source={getThumbnailUrl(shownUri(item))}
          childrenError={<ErrorImageDefault />}
          containerStyle={globalStyles.fill}
          style={imageStyle}
        />
        <View pointerEvents="none" style={[StyleSheet.absoluteFill, globalStyles.center]}>
          <PlayButton isShow={isVideo(item.uri) || item.type?.includes('video')} size={normalize(20)} />
        </View>
      </MyTouchableOpacity>
      {canEdit && (
        <MyTouchableOpacity
          aria-label={t('btn_app_delete')}
          hitSlop={removeSlop}
          onPress={onRemove}
          style={styles.remove}
        >
          <CircleX size={normalize(20)} color={color.interface[0]} fill={color.interface[80]} />
        </MyTouchableOpacity>
      )}
    </>
  );
}

interface ImageItemViewProps extends ImageNormalProps {
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
}

/** The tile of one photo or video; without a URI, the "add" tile. */
export function ImageItemView({ style, containerStyle, ...props }: ImageItemViewProps) {
  const { item, canEdit } = props;
  const { color } = useTheme();
  const onPress = canEdit ? props.onPress : undefined;
  if (!item.uri || item.uri === ITEM_DEFAULT) return <MediaPickerDefault onPress={onPress} style={style} />;
  return (
    <View style={containerStyle}>
      <View style={[styles.tile, { width: TILE, height: TILE, borderColor: color.interface[30] }, style]}>
        <ImageNormal {...props} onPress={onPress} />
      </View>
    </View>
  );
}

/** The tile clips its overflow, so the hit slop extends towards its centre. */
const removeSlop = { bottom: 16, left: 16 };

const styles = StyleSheet.create({
  tile: { borderWidth: normalize(1), borderRadius: RadiusSizes.md, overflow: 'hidden' },
  remove: { position: 'absolute', top: 0, end: 0, padding: normalize(4) },
});
