import Images from 'lucide-react-native/icons/images';
import MapPinned from 'lucide-react-native/icons/map-pinned';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatCount } from '@/core/utils/number';
import { useFetchMapBadge } from '@/features/map/hooks/useMapBadge';

interface ActionProps {
  icon: ReactNode;
  title: string;
  /** Undefined until it is known. */
  badge?: number;
  onPressed: () => void;
}

/** One shortcut, half a row wide. */
export function AlbumAction({ icon, title, badge, onPressed }: ActionProps) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity
      accessibilityRole="button"
      style={[styles.action, { backgroundColor: color.interface[0], borderColor: color.interface[30] }]}
      onPress={onPressed}
    >
      {icon}
      <View style={styles.words}>
        <MyTextMediumSm numberOfLines={1}>{title}</MyTextMediumSm>
        <View style={[styles.pill, { backgroundColor: color.primaryLight }]}>
          <MyTextXs>{formatCount(badge)}</MyTextXs>
        </View>
      </View>
    </MyTouchableOpacity>
  );
}

function Disc({ Icon, color }: { Icon: typeof Images; color: string }) {
  return (
    <View style={[styles.disc, { backgroundColor: color }]}>
      <Icon size={normalize(20)} color="#FFFFFF" />
    </View>
  );
}

/** The way to a person's pictures on the map and to their posts, with how many there are. */
export function AlbumFeatureButton({ userId }: { userId?: string }) {
  const { t } = useTranslation();
  const { badge } = useFetchMapBadge(userId);
  const isOwn = !userId || isMe(userId);

  const posts = isOwn
    ? {
        title: t('title_more_my_album_map'),
        badge: badge?.total_my_images,
        onPressed: () => navigate(ScreenConstant.MY_ALBUM_DASHBOARD_SCREEN),
      }
    : {
        title: t('title_profile_post'),
        badge: badge?.total_post,
        onPressed: () => navigate(ScreenConstant.MAP_POST_BY_PERSONAL_SCREEN, { userId }),
      };

  return (
    <View style={styles.row}>
      <AlbumAction
        icon={<Disc Icon={MapPinned} color="#00A379" />}
        title={t('title_more_album_map')}
        badge={badge?.total_post_with_locations}
        onPressed={() => push(ScreenConstant.MAP_IMAGES_NEAR_BY_PERSONAL_SCREEN, isOwn ? {} : { userId })}
      />
      <AlbumAction icon={<Disc Icon={Images} color="#FB8500" />} {...posts} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: Spacing.xs },
  action: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingVertical: Spacing.sm,
    paddingHorizontal: Spacing.xs,
    borderWidth: 1,
    borderRadius: 8,
  },
  words: { flex: 1, alignItems: 'flex-start', gap: Spacing.xxs },
  pill: { borderRadius: 10, paddingHorizontal: Spacing.xs },
  disc: {
    width: normalize(36),
    height: normalize(36),
    borderRadius: normalize(18),
    alignItems: 'center',
    justifyContent: 'center',
  },
});
