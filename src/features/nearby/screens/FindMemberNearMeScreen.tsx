/*
 * Lists the people that the search hook finds and offers to stop sharing one's own position. The
 * filter tab starts the searches; pulling down, retrying and adding a friend repeat the last one.
 * A loading view stands in the list's place until there are either profiles or a problem. Rows
 * keep the order in which the hook delivers them, as nothing is sorted here.
 */
import MapPinOff from 'lucide-react-native/icons/map-pin-off';
import type { ScrollViewProps } from 'react-native';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MyList } from '@/core/ui/lists/MyList';
import { Refresher } from '@/core/ui/lists/Refresher';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showAlertDialog, showMyAlert } from '@/core/utils/feedback';
import { MemberNearMeItemComponent } from '../components/MemberNearMeItemComponent';
import { SearchFriendFilterTab } from '../components/SearchFriendFilterTab';
import { removeLocation } from '../data/removeLocation';
import { useSearchMemberByLocation } from '../hooks/useSearchMemberByLocation';

/**
 * The route takes no parameters, and this entry makes the compiler hold callers to that.
 */
declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.FIND_MEMBER_NEAR_ME_SCREEN]: NoParams;
  }
}

/** The people around, nearest first. */
export function FindMemberNearMeScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { profiles, problem, message, searchMemberByLocation, onRefreshFriendList } = useSearchMemberByLocation();

  // undefined means that the removal has worked. Any text is a failure, even an empty one, for
  // which the general network message steps in; hence the check against undefined first and the ||
  // after it.
  async function stopSharing() {
    const failure = await removeLocation();
    goBack();
    // Going back closes alerts, so it comes after. Nobody may believe to be invisible who isn't.
    if (failure !== undefined) showAlertDialog({ message: failure || t('error_app_network_error') });
  }
  // Nothing is removed until the person confirms, as only the second button calls stopSharing.
  const askToStop = () =>
    showMyAlert({
      message: t('title_off_share_location'),
      buttonType: TwoButtonAtBottomType.LEFT,
      buttons: [
        { text: t('btn_app_cancel'), style: 'cancel' },
        { text: t('btn_alert_dialog_confirm'), onPress: () => void stopSharing() },
      ],
    });

  const searchAgain = () => void onRefreshFriendList();
  // The hook reports no loading state, so the spinner isn't tied to the request. The list already
  // held stays in place until the new answer replaces it.
  const refresher = <Refresher refreshing={false} onRefresh={searchAgain} />;
  // The kind of problem is checked first because the hook doesn't clear its message: after a
  // failed search and then a missing position, the old reason would still be there.
  const reason = problem === 'noPosition' ? t('error_permission_location') : message;
  // This is only the content for an empty list. A refresh that fails leaves the earlier profiles
  // in the hook, and they are still passed on as data.
  const empty = problem ? <FailedRequest message={reason} onRetry={searchAgain} /> : <EmptyScreen />;
  return (
    <TitledScreen
      title={t('title_search_friend_near_here')}
      rightLabel={t('title_off_share_location')}
      rightCustomComponent={<MapPinOff size={normalize(22)} color={color.text[80]} />}
      onRightPress={askToStop}
    >
      <SearchFriendFilterTab onFilterChanged={filter => void searchMemberByLocation(filter)} style={styles.filter} />
      <View style={globalStyles.fill}>
        {!profiles && !problem ? (
          <HomeLoading />
        ) : (
          <MyList
            data={profiles ?? []}
            keyExtractor={({ id }) => id}
            ItemSeparatorComponent={MyDivider}
            refreshControl={refresher as ScrollViewProps['refreshControl']}
            empty={empty}
            renderItem={({ item }) => (
              <MemberNearMeItemComponent
                userId={item.id}
                distance={item.distance}
                found={item.user}
                onAddFriend={searchAgain}
              />
            )}
          />
        )}
      </View>
    </TitledScreen>
  );
}

/**
 * Without growth the filter row keeps to its own height and leaves the remaining space to the
 * list.
 */
const styles = StyleSheet.create({ filter: { flexGrow: 0, paddingVertical: Spacing.xs } });
