import Heart from 'lucide-react-native/icons/heart';
import Images from 'lucide-react-native/icons/images';
import MapPinned from 'lucide-react-native/icons/map-pinned';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ButtonAlbumTab } from '@/features/map/constants/posts';
import { GroupAlbumComponent } from '../components/GroupAlbumComponent';
import { GroupImagesLikedComponent } from '../components/GroupImagesLikedComponent';
import { GroupImagesUserComponent } from '../components/GroupImagesUserComponent';
import { MyTabButton } from '../components/MyTabButton';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MY_ALBUM_DASHBOARD_SCREEN]: { initialTab?: ButtonAlbumTab };
  }
}

const pages = {
  ALBUM: { title: 'title_my_album_dashboard_album_by_location', Icon: MapPinned, Page: GroupAlbumComponent },
  IMAGES: { title: 'title_my_album_dashboard_images', Icon: Images, Page: GroupImagesUserComponent },
  LIKED: { title: 'title_my_album_dashboard_liked', Icon: Heart, Page: GroupImagesLikedComponent },
} as const;

/** The person's own pictures on the map: by place, by day, and those that they like. */
export function MyAlbumDashboardScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { initialTab = ButtonAlbumTab.ALBUM } = useRouteParams(ScreenConstant.MY_ALBUM_DASHBOARD_SCREEN);
  const [selected, setSelected] = useState<ButtonAlbumTab>(initialTab);
  // The parameter may name a page that doesn't exist.
  const Page = Object.hasOwn(pages, selected) ? pages[selected].Page : undefined;
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={t('title_my_album_dashboard')} />
      <View role="tablist" style={styles.tabs}>
        {Object.values(ButtonAlbumTab).map(tab => (
          <MyTabButton
            key={tab}
            title={t(pages[tab].title)}
            Icon={pages[tab].Icon}
            isSelected={tab === selected}
            onPress={() => setSelected(tab)}
          />
        ))}
      </View>
      {Page && <Page />}
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', gap: Spacing.xs, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
});
