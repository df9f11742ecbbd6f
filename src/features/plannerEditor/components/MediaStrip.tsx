import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyLabel } from '@/core/ui/inputs/MyRequiredText';
import { ImageNormal, shownUri } from '@/core/ui/media/MediaTiles';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import type { FileList } from '@/features/media/functions/selectedFile';

/** The item's photos and videos for those who can't change them. */
export function MediaStrip({ items }: { items: FileList }) {
  const { t } = useTranslation();
  const open = (index: number) =>
    navigate(ScreenConstant.MY_PREVIEWER_IMAGE, {
      images: items.map(shownUri),
      index,
      assetTypes: items.map(({ type }) => type),
    });
  return (
    <View style={styles.box}>
      <MyLabel style={styles.label}>{t('title_extend_message_add_media')}</MyLabel>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.tiles}>
        {items.map((item, index) => (
          <View key={item.id ?? item.uri} style={styles.tile}>
            <ImageNormal
              item={item}
              aria-label={`${t('title_group_media_files_images')} ${index + 1}`}
              onPress={() => open(index)}
            />
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { marginTop: Spacing.smd },
  label: { marginHorizontal: Spacing.md },
  tiles: { gap: Spacing.xs, paddingHorizontal: Spacing.md },
  tile: { width: normalize(80), height: normalize(80), borderRadius: RadiusSizes.md, overflow: 'hidden' },
});
