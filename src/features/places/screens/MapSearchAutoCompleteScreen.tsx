/*
 * Searches places by name while the person types, then fetches the coordinates of the one that is
 * tapped. Suggestions carry an id and a description, so a choice needs this second request before
 * `onPlaceSelected` can be called. Both requests can overlap with later ones, and `latest` lets
 * the newest of each kind count. After a successful choice the screen closes itself.
 */
import MapPin from 'lucide-react-native/icons/map-pin';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { PlaceSuggestion } from '@/core/network/answers/addresses';
import { asFailure, reasonOf } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { keyboard } from '@/core/platform/keyboard';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { globalStyles } from '@/core/ui/globalStyles';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { LeftIconType, SearchType } from '@/core/ui/inputs/searchTypes';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MyList } from '@/core/ui/lists/MyList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { GeoModel } from '@/core/utils/actions/location';
import { latest } from '@/core/utils/generation';
import { firstOnMap } from '../functions/pickedLocation';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MAP_SEARCH_AUTO_COMPLETE_SCREEN]: { onPlaceSelected: (place: GeoModel) => void };
  }
}

/** Finds an address by its name, and hands it to the screen that opened this one. */
export function MapSearchAutoCompleteScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.MAP_SEARCH_AUTO_COMPLETE_SCREEN, 'onPlaceSelected');
  // Words and results change together, so the announced count belongs to the words that produced
  // it.
  const [found, setFound] = useState<{ keyword: string; places: PlaceSuggestion[] }>({ keyword: '', places: [] });
  useAnnouncedResults(found.keyword, found.places.length);
  // Keeps the words of the failed search, so that a retry repeats exactly that one.
  const [failed, setFailed] = useState<{ keyword: string; message: string }>();
  // A ref and not state: it has to hold at once, before another render.
  const isChosen = useRef(false);

  async function search(keyword: string) {
    // Taken before the check for blank text, so clearing the field also outdates a request that is
    // still out.
    const isNewest = latest('places by name');
    if (!keyword.trim()) {
      // Clears the error but leaves the last results in the list.
      setFailed(undefined);
      return;
    }
    try {
      const places = await businessApis.placeAutoComplete({ keyword });
      if (!isNewest()) return;
      setFound({ keyword, places });
      setFailed(undefined);
    } catch (error) {
      // A failure of an outdated search is dropped, just like its results.
      if (isNewest()) setFailed({ keyword, message: asFailure(error).message });
    }
  }

  async function choose({ place_id }: PlaceSuggestion) {
    if (!place_id) return;
    // A key of its own: typing on doesn't cancel a choice, but tapping another row does.
    const isNewest = latest('place detail');
    try {
      // An answer without both coordinates ends here, and the list stays open for another choice.
      const place = firstOnMap(await businessApis.getPlaceDetail({ place_id }));
      // If row A has been accepted and row B is tapped while the screen is leaving, B is the
      // newest question. `isChosen` stops it; otherwise `goBack` would run twice and close the
      // screen below as well.
      if (!place || !isNewest() || isChosen.current) return;
      isChosen.current = true;
      // Handed over before going back, so the opener already has the place when it shows again.
      params?.onPlaceSelected(place);
      keyboard.dismiss();
      goBack();
    } catch (error) {
      // The person stays on the list and can tap the row again.
      console.debug('The place was not found', reasonOf(error));
    }
  }

  // Taps persist so that the first one reaches a row while the keyboard is open. The key joins id
  // and description because a suggestion may lack an id. The error takes the place of the empty
  // list, with a retry.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MySearch
        searchType={SearchType.HEADER}
        leftIcon={LeftIconType.typeBack}
        autoFocus
        placeholder={t('hint_search_place')}
        returnKeyType="search"
        onTextChange={text => void search(text)}
      />
      <MyDivider />
      <MyList
        data={found.places}
        keyExtractor={({ place_id, description }) => `${place_id} ${description}`}
        keyboardShouldPersistTaps="always"
        empty={
          failed ? (
            <FailedRequest message={failed.message} onRetry={() => void search(failed.keyword)} />
          ) : (
            <EmptyScreen />
          )
        }
        renderItem={({ item }) => (
          <MyTouchableOpacity onPress={() => void choose(item)} style={[styles.row, { borderColor: color.line }]}>
            <MapPin size={normalize(20)} color={color.text[60]} />
            <MyTextSm autolink={false} numberOfLines={2} style={globalStyles.fill}>
              {item.description}
            </MyTextSm>
          </MyTouchableOpacity>
        )}
      />
    </MySafeAreaView>
  );
}

/**
 * The row has a least height only, so a description of two lines can make it taller.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: normalize(52),
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.xs,
    borderBottomWidth: 1,
  },
});
