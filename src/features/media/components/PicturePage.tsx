/*
 * Fits a picture whole into the space its parent gives it and passes its size up once it has
 * loaded; an icon is supplied to stand in if loading fails.
 */
import ImageOff from 'lucide-react-native/icons/image-off';
import type { PictureSize } from '@/core/platform/cachedPicture/types';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyImage } from '@/core/ui/images/MyImage';

interface PicturePageProps {
  uri: string;
  onLoad: (size: PictureSize) => void;
}

/** A picture fitted into a page of the gallery. */
export const PicturePage = ({ uri, onLoad }: PicturePageProps) => (
  <MyImage
    source={uri}
    resizeMode="contain"
    onLoad={onLoad}
    containerStyle={globalStyles.fill}
    childrenError={<ImageOff size={160} color="#555555" strokeWidth={0.75} />}
  />
);
