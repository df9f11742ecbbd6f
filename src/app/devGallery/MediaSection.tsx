/*
 * Mounts three media components with sample pictures and shows what they report. The filter's
 * choice goes into the heading above it, and the result of the crop goes into the image below the
 * crop frame. The section sits in the gallery's ScrollView, which gives its content no height to
 * fill, so the boxes around the larger parts have fixed heights.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyImage } from '@/core/ui/images/MyImage';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { useWindowInfo } from '@/core/utils/hooks/useWindowInfo';
import { CropImageView } from '@/features/media/components/crop/CropImageView';
import { GalleryComponent } from '@/features/media/components/gallery/GalleryComponent';
import { FilterLocationOptions } from '@/features/media/components/picker/FilterLocationOptions';
import { Example } from './Example';

const PICTURES = ['beach.svg', 'cat.svg', 'market.svg'].map(getPhotoUrl);
/**
 * Used for both the box and the dimensions handed to the gallery, which have to agree for its
 * pictures to fit the box.
 */
const GALLERY_HEIGHT = 200;

/** What no screen of the app opens yet: the map's photo filter, a looping gallery and a business card's crop frame. */
export function MediaSection() {
  // The looping gallery is told its size in numbers, so the full width has to come from the
  // window.
  const { width } = useWindowInfo();
  const [filter, setFilter] = useState('');
  // Undefined until the crop view calls back; the image at the bottom has no source before that.
  const [cropped, setCropped] = useState<string>();
  return (
    <>
      <Example name={`Location filter: ${filter}`}>
        <FilterLocationOptions onStateChanged={setFilter} />
      </Example>
      <View style={styles.gallery}>
        <GalleryComponent loop data={PICTURES} containerDimensions={{ width, height: GALLERY_HEIGHT }} />
      </View>
      <View style={styles.crop}>
        <CropImageView imageUri={getPhotoUrl('goal-still.jpg')} aspectRatio={2 / 3} callback={setCropped} />
      </View>
      <View style={styles.gallery}>
        <MyImage aria-label="Cropped" source={cropped} resizeMode="contain" containerStyle={globalStyles.fill} />
      </View>
    </>
  );
}

/**
 * Defined after the component, which works because `styles` is read only when the component
 * renders, after the module has finished loading.
 */
const styles = StyleSheet.create({
  gallery: { height: GALLERY_HEIGHT, marginVertical: 8 },
  crop: { height: 640, backgroundColor: 'rgba(3, 3, 2, 0.6)' },
});
