/*
 * Loads one map event by the id in the route and shows its picture across the full width, with
 * scrolling for tall ones. The screen draws the header and reads the params; EventPicture does the
 * loading, and its retry is given to the state view.
 */
import { ScrollView } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { mapApi } from '@/core/network/services/registry';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MyImage } from '@/core/ui/images/MyImage';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { useMultipleStateHook } from '@/core/ui/lists/screenStates';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { useLoadedRecord } from '../hooks/useLoadedRecord';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MAP_EVENT_DETAIL_SCREEN]: { eventId: string };
  }
}

/**
 * Unwraps the answer, so the record is the event itself.
 */
const loadEvent = (id: string) => mapApi.fetchMapEventDetail({ map_event_id: id }).then(answer => answer.map_event);
/**
 * When eventId changes, the record is undefined until the new event arrives, so the former picture
 * isn't shown for it.
 */
const useMapEvent = (eventId: string) => useLoadedRecord(eventId, loadEvent);

function EventPicture({ eventId }: { eventId: string }) {
  const { record: event, screenState, retry } = useMapEvent(eventId);
  // The picture element is built while loading too, so event may still be undefined here.
  const { url, ratio } = event?.media ?? {};
  // The ratio is the width as a percentage of the height: 150 gives 1.5, so a picture 300 wide is
  // 200 high. A missing or zero ratio counts as 100, a square.
  return useMultipleStateHook(retry).renderByState(
    screenState,
    <ScrollView contentContainerStyle={globalStyles.flexGrow}>
      <MyImage
        source={getPhotoUrl(url)}
        resizeMode="cover"
        style={{ width: '100%', aspectRatio: (ratio || 100) / 100 }}
      />
    </ScrollView>,
  );
}

/** The poster of an event on the map. */
export function MapEventDetailScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const params = useRouteParams(ScreenConstant.MAP_EVENT_DETAIL_SCREEN, 'eventId');
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={t('title_map_event_detail')} />
      {params && <EventPicture eventId={params.eventId} />}
    </MySafeAreaView>
  );
}
