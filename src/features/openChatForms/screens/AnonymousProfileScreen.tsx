/*
 * Lists the person's anonymous profiles and leads to the screens that create and edit them. The
 * rows come from `useFetchProfileAnonymousList`, which also tells whether fetching failed and
 * offers another attempt. Pressing a pencil passes the whole profile to the edit screen, so its
 * form can open without waiting for a request.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MyList } from '@/core/ui/lists/MyList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { useFetchProfileAnonymousList } from '@/features/openChat/hooks/useFetchProfileAnonymousList';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    /**
     * `NoParams` lets this screen be opened by its name alone.
     */
    [ScreenConstant.ANONYMOUS_PROFILE_SCREEN]: NoParams;
  }
}

/** The person's anonymous profiles. */
export function AnonymousProfileScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Despite its singular name, `defaultAnonymousProfile` is the list of rows, and it is unset
  // until a response has arrived.
  const { defaultAnonymousProfile, hasFailed, fetchList } = useFetchProfileAnonymousList();
  // Chooses what stands in for missing rows: a retry button after a failure, otherwise the plain
  // empty screen.
  const empty = hasFailed ? <FailedRequest onRetry={() => void fetchList()} /> : <EmptyScreen />;
  // `empty` is held back while there is neither a list nor a failure, so the first load does not
  // claim that the person has no profiles. An empty list is truthy and does bring up the empty
  // screen. The label of each pencil ends with the profile's name, for example 'Barn Owl', because
  // screen readers could not tell the identical icons apart.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        title={t('title_anonymous_profile_screen')}
        rightLabel={t('title_create_anonymous_profile')}
        rightCustomComponent={<Plus size={normalize(24)} color={color.text[100]} />}
        onRightPress={() => navigate(ScreenConstant.CREATE_ANONYMOUS_PROFILE_SCREEN)}
      />
      <MyTextBold role="heading" numberOfLines={1} style={styles.heading}>
        {t('title_anonymous_profile_default')}
      </MyTextBold>
      <MyList
        data={defaultAnonymousProfile}
        keyExtractor={({ id }) => id}
        empty={defaultAnonymousProfile || hasFailed ? empty : undefined}
        ItemSeparatorComponent={MyDivider}
        renderItem={({ item: profile }) => (
          <View style={styles.row}>
            <MyAvatar source={getImageUrl(profile.avatar)} />
            <MyTextSmGray autolink={false} numberOfLines={1} style={styles.name}>
              {profile.name}
            </MyTextSmGray>
            <MyIconButton
              aria-label={`${t('title_create_open_chat_edit')}: ${profile.name}`}
              icon={<Pencil size={normalize(20)} color={color.interface[60]} />}
              onPress={() => navigate(ScreenConstant.ANONYMOUS_PROFILE_DEFAULT_SECREEN, { profile })}
            />
          </View>
        )}
      />
    </MySafeAreaView>
  );
}

/**
 * The name takes the width left over by the avatar and the pencil, so the pencils line up at the
 * end of the rows and a long name is cut to one line instead of pushing them out.
 */
const styles = StyleSheet.create({
  heading: { margin: Spacing.md, marginBottom: Spacing.xs },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xsm,
  },
  name: { flex: 1 },
});
