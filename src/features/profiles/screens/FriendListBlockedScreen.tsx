/*
 * Shows the people of type ProfileType.BLOCK by handing the whole list to RelationshipScreen and
 * adding one tinted band of explanation as its child. The title goes over as a translation key,
 * while the text of the band is translated here.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ProfileType } from '@/features/people/constants/profileType';
import { RelationshipScreen } from '../components/RelationshipScreen';

/**
 * Declaration merging adds this route to the shared RouteParams, so the type of its params is kept
 * beside the screen that uses them.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.FRIEND_LIST_BY_TYPE_BLOCKED_SCREEN]: NoParams;
  }
}

export function FriendListBlockedScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <RelationshipScreen title="title_search_friend_list_modal_filter_block_list" type={ProfileType.BLOCK}>
      <View style={[styles.band, { backgroundColor: color.background.secondary }]}>
        <MyTextXs>{t('title_friend_list_block_description')}</MyTextXs>
      </View>
    </RelationshipScreen>
  );
}

const styles = StyleSheet.create({ band: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm } });
