import { useRef, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { reasonOf } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { keyboard } from '@/core/platform/keyboard';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { MyList } from '@/core/ui/lists/MyList';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { SuggestionRow } from '../components/SuggestionRow';
import { isBusiness, isCard, onSearchKey, type NearbySelection, type Suggestion } from '../functions/nearbySuggestions';
import { useSearchNearBySuggestion } from '../hooks/useSearchNearBySuggestion';

interface SearchNearByParams {
  onPlaceSelected?: (selection: NearbySelection) => void;
  /** The text of the last visit. */
  keyword?: string;
  /** `SearchNearByType.BUSINESS_CARD` searches business cards. It is handed back with one. */
  nearByType?: string;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MAP_SEARCH_NEAR_BY_SUGGESTION_SCREEN]: SearchNearByParams;
  }
}

async function positionOf(placeId: string) {
  try {
    return await businessApis.getPlaceDetail({ place_id: placeId });
  } catch (error) {
    console.debug('CheckMap: the place was not found', reasonOf(error));
    return undefined;
  }
}

/** Finds a place for the map, and hands back where it lies. */
export function MapSearchNearBySuggestionScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const {
    onPlaceSelected,
    keyword = '',
    nearByType,
  } = useRouteParams(ScreenConstant.MAP_SEARCH_NEAR_BY_SUGGESTION_SCREEN);
  const { suggestions, error, searchNearBySuggestion } = useSearchNearBySuggestion(nearByType);
  const [searched, setSearched] = useState(keyword);
  const picks = useRef(0);

  function search(text: string) {
    setSearched(text);
    void searchNearBySuggestion(text);
  }
  useDidMount(() => {
    void searchNearBySuggestion(keyword);
    return () => void picks.current++;
  });

  function close(selection: NearbySelection) {
    picks.current++;
    onPlaceSelected?.(selection);
    keyboard.dismiss();
    goBack();
  }

  async function pick(suggestion: Suggestion) {
    if (isCard(suggestion)) {
      const { latitude, longitude, id } = suggestion;
      return close({ lat: latitude ?? undefined, long: longitude ?? undefined, searchKey: searched, id, nearByType });
    }
    const pickNumber = ++picks.current;
    const isShop = isBusiness(suggestion);
    const searchKey = (isShop ? suggestion.name : suggestion.description) ?? '';
    setSearched(searchKey);
    const at = isShop ? suggestion.address : suggestion.place_id ? await positionOf(suggestion.place_id) : undefined;
    // The person may have left, or picked again, before the answer came.
    if (pickNumber !== picks.current) return;
    if (typeof at?.latitude !== 'number' || typeof at.longitude !== 'number') return;
    const found = { lat: at.latitude, long: at.longitude, searchKey };
    close(isShop ? { ...found, isBusiness: true, id: suggestion.id } : found);
  }

  function pressSearchKey(text: string) {
    const action = onSearchKey(text, searched, suggestions.length);
    if (action === 'search') search(text);
    else if (action === 'pick') void pick(suggestions[0]!);
  }

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader hideLine title={t('title_search_near_by')} onLeftPress={() => close({ searchKey: searched })} />
      <MySearch
        autoFocus
        initialValue={keyword}
        placeholder={t('hint_search_near_by')}
        onTextChange={search}
        onSubmitEditing={event => pressSearchKey(event.nativeEvent.text)}
      />
      <MyDivider />
      <MyList
        data={suggestions}
        keyExtractor={(suggestion, index) => ('id' in suggestion ? suggestion.id : String(index))}
        empty={
          error === undefined ? <EmptyScreen /> : <FailedRequest message={error} onRetry={() => search(searched)} />
        }
        renderItem={({ item }) => <SuggestionRow suggestion={item} onPress={() => void pick(item)} />}
      />
    </MySafeAreaView>
  );
}
