import Camera from 'lucide-react-native/icons/camera';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { useTranslation } from '@/core/i18n/useTranslation';
import { Spacing } from '@/core/ui/sizes';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { BANNER_HEIGHT } from '@/features/chat/components/roomSizes';
import type { DraftGroup } from '@/features/chat/hooks/useGroup';
import { pickCover } from '../data/pickPicture';
import { useGroupUpdate } from '../hooks/useGroupUpdate';
import { CoverPicture } from './CoverPicture';
import { RoundIconButton } from './RoundIconButton';

interface CoverPhotoProps {
  group?: DraftGroup;
  scrollY?: SharedValue<number>;
  isOwnerGroup?: boolean;
}

/** The cover at the top of a page's scroll content. It shrinks as the page scrolls, and its owner can replace it. */
export function CoverPhotoComponent({ group, scrollY, isOwnerGroup }: CoverPhotoProps) {
  const { t } = useTranslation();
  const { updateGroup } = useGroupUpdate();
  const shrink = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(scrollY?.get() ?? 0, [0, BANNER_HEIGHT], [1, 0.6]) }],
  }));
  return (
    <View style={styles.cover}>
      <Animated.View style={shrink}>
        <CoverPicture source={getThumbnailUrl(group?.cover)} />
      </Animated.View>
      {group && isOwnerGroup && (
        <RoundIconButton
          icon={Camera}
          label={t('label_group_change_cover')}
          onPress={() => pickCover(coverLocal => void updateGroup({ group_id: group.id, coverLocal }))}
          style={styles.button}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { position: 'absolute', top: 0, width: '100%', height: BANNER_HEIGHT },
  button: { position: 'absolute', end: Spacing.sm, bottom: Spacing.xsm },
});
