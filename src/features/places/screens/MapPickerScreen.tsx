/*
 * Lets a person choose a place by moving a map under a fixed pin, by searching, or by going to
 * where the device is. `usePlaceUnderPin` owns the selection: the map's events go into it, and it
 * moves the camera through the `map` ref. The address typed by hand lives in this screen and joins
 * the selection when it is saved. Somebody who may not pick sees the same map with a marker on the
 * place, and a disabled button.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import MapPin from 'lucide-react-native/icons/map-pin';
import Search from 'lucide-react-native/icons/search';
import SquarePen from 'lucide-react-native/icons/square-pen';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack, navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { keyboard } from '@/core/platform/keyboard';
import type { MapHandle } from '@/core/platform/map/types';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyRow } from '@/core/ui/layout/containers';
import { MyKeyboardAvoidingViewWithoutScroll } from '@/core/ui/layout/formBodies';
import { Spinner } from '@/core/ui/modals/Spinner';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyCommonTextInput, MyTextMediumSm, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { globalVariable } from '@/core/utils/globalVariable';
import { controlStyles } from '@/features/mapView/components/controlStyles';
import { ImageGotoMyLocation } from '@/features/mapView/components/ImageGotoMyLocation';
import { MapMarkerView, MapView } from '@/features/mapView/components/MapView';
import { useAdmin } from '@/features/shops/business/hooks/useAdmin';
import { CentrePin, PlacePin } from '../components/CentrePin';
import type { KnownLocation, PickedLocation } from '../functions/pickedLocation';
import { PICKER_ZOOM, usePlaceUnderPin } from '../hooks/usePlaceUnderPin';

/**
 * What the opener passes along. The result comes back through `callback`, which runs before the
 * screen closes.
 */
interface MapPickerParams {
  /** Called by "Save". */
  callback(place: PickedLocation): void;
  /** Where to start. With a name, it can be saved as it is. */
  location?: KnownLocation | null;
  /**
   * This flag or the next one allows picking without any rights in a business.
   */
  isEditUserAddress?: boolean;
  isCreateBusiness?: boolean;
  /**
   * The business whose managers may pick when neither flag is set.
   */
  businessId?: string;
  /** The caption over the address. */
  titleMapSelected?: string;
  /** Shown in place of the address while there is none. */
  titleAddressLocation?: string;
  /**
   * Shown unless this is false. Hiding the field doesn't drop the detail: one that came with
   * `location` is still handed back by "Save".
   */
  showAddressDetail?: boolean;
  /** Not read: places can always be searched. */
  needSearchPlace?: boolean;
  isChooseAddress?: boolean;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.MAP_PICKER]: MapPickerParams;
  }
}

/** Chooses a place: the map moves under a pin, and the server names what lies there. */
export function MapPickerScreen() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // `params` can be undefined, hence the empty default below and the `?.` in the later reads.
  const params = useRouteParams(ScreenConstant.MAP_PICKER, 'callback');
  const { isEditUserAddress, isCreateBusiness, businessId, showAddressDetail = true } = params ?? {};
  const isManager = useAdmin(businessId);
  // One of the three is enough. Without any of them, `onMove` and `onRest` are not passed on, the
  // search field is hidden and "Save" stays disabled.
  const canPick = Boolean(isEditUserAddress || isCreateBusiness || isManager);
  const map = useRef<MapHandle>(null);
  // Read once from the parameters and kept apart from `selection`, which is replaced as a whole
  // when the map rests elsewhere or the search finds a place. What has been typed therefore
  // survives such a move.
  const [detail, setDetail] = useState(params?.location?.detail_address ?? '');
  // `place` keeps the hook's remaining functions: `take`, `onDrag`, `onMove`, `onRest` and
  // `goToMyLocation`.
  const { selection, isAsking, ...place } = usePlaceUnderPin(map, params?.location);
  const { top, bottom } = globalVariable.insets;

  function goToSearchPlace() {
    keyboard.dismiss();
    // The search screen calls `take` later, perhaps after this screen has rendered again. That
    // works because `take` uses state setters and refs, and no values of this render.
    navigate(ScreenConstant.MAP_SEARCH_AUTO_COMPLETE_SCREEN, { onPlaceSelected: place.take });
  }
  function save() {
    // `detail` stands after the spread so that it replaces the saved `detail_address`. If 'Flat
    // 302' was saved and the field is then cleared, the caller receives undefined and not the old
    // text.
    params?.callback({ ...selection, detail_address: detail || undefined });
    goBack();
  }

  // The camera's first position, frozen at the first render. Later changes of `selection` must not
  // alter it, since the hook moves the camera itself with `moveCamera`.
  const [start] = useState({ latitude: selection.latitude, longitude: selection.longitude, zoom: PICKER_ZOOM });
  // There are two pins, and one shows at a time. With `canPick` it is fixed over the centre and
  // the map slides below it; otherwise it is a marker tied to the coordinates. "Save" also waits
  // for `isAsking`, which covers both a moving map and an open lookup, and for a name: a place
  // that came back without one can't be saved.
  return (
    <MyKeyboardAvoidingViewWithoutScroll style={{ backgroundColor: color.background.primary }}>
      <View style={globalStyles.fill}>
        <MapView
          ref={map}
          initialCamera={start}
          showsUser
          zoomsAroundCentre={canPick}
          onDrag={() => {
            keyboard.dismiss();
            // Tells the hook that the person has taken over. A device position that arrives after
            // this, while the screen is still starting, no longer moves the map away.
            place.onDrag();
          }}
          onMove={({ region }) => canPick && place.onMove(region)}
          onSettle={({ region }) => canPick && place.onRest(region)}
        >
          {!canPick && (
            <MapMarkerView position={selection} anchor="bottom" isLive={false}>
              <PlacePin />
            </MapMarkerView>
          )}
        </MapView>
        {canPick && <CentrePin />}
        <MyTouchableOpacity
          aria-label={t('label_app_back')}
          onPress={goBack}
          style={[controlStyles.button, styles.back, { top: top + Spacing.xs }]}
        >
          <ChevronLeft size={normalize(24)} color="#4A4658" />
        </MyTouchableOpacity>
        <ImageGotoMyLocation onPress={() => void place.goToMyLocation()} style={styles.myLocation} />
      </View>

      <View style={[styles.panel, { paddingBottom: bottom + Spacing.md, backgroundColor: color.background.primary }]}>
        {canPick && (
          <MyTouchableOpacity
            onPress={goToSearchPlace}
            style={[styles.field, { backgroundColor: color.interface[20], borderColor: color.line }]}
          >
            <Search size={normalize(20)} color={color.text[60]} />
            <MyTextSm style={{ color: color.text[60] }}>{t('hint_search_place')}</MyTextSm>
          </MyTouchableOpacity>
        )}
        <MyRow style={styles.address}>
          <View style={[styles.sign, { backgroundColor: color.primaryLight }]}>
            {isAsking ? <Spinner /> : <MapPin size={normalize(20)} color={color.primary} />}
          </View>
          <View style={globalStyles.fill} aria-live="polite">
            <MyTextXsGray>{params?.titleMapSelected ?? t('title_map_pin_address_location_selected')}</MyTextXsGray>
            <MyTextMediumSm numberOfLines={2} style={!selection.name && { color: color.text[60] }}>
              {selection.name || (params?.titleAddressLocation ?? t('title_map_pin_address_not_location'))}
            </MyTextMediumSm>
          </View>
        </MyRow>
        {showAddressDetail && (
          <View style={styles.detail}>
            <MyTextSm>{t('title_map_pin_address_detail')}</MyTextSm>
            <View style={[styles.field, globalStyles.fill, { borderColor: color.interface[30] }]}>
              <View>
                <SquarePen size={normalize(18)} color={color.text[60]} />
              </View>
              <MyCommonTextInput
                aria-label={t('title_map_pin_address_detail')}
                value={detail}
                onChangeText={setDetail}
                maxLength={254}
                placeholder={t('hint_map_pin_address_detail')}
                placeholderTextColor={color.text[60]}
                style={styles.input}
              />
            </View>
          </View>
        )}
        <MyPrimaryButton
          title={t('btn_map_pin_address_choose')}
          disable={!canPick || isAsking || !selection.name}
          onPress={save}
        />
      </View>
    </MyKeyboardAvoidingViewWithoutScroll>
  );
}

/**
 * The panel is pulled up over the map by `Spacing.xl` and padded by the same amount, so its
 * content stays clear of the overlap. `myLocation` adds that `Spacing.xl` too, which leaves it
 * `Spacing.md` above the panel's visible edge. Change these together.
 */
const styles = StyleSheet.create({
  back: { position: 'absolute', left: Spacing.md },
  myLocation: { position: 'absolute', right: Spacing.md, bottom: Spacing.md + Spacing.xl },
  panel: {
    ...globalStyles.shadow,
    gap: Spacing.sm,
    // The map shows behind the rounded corners.
    marginTop: -Spacing.xl,
    paddingTop: Spacing.xl,
    paddingHorizontal: Spacing.md,
    borderTopLeftRadius: Spacing.xl,
    borderTopRightRadius: Spacing.xl,
  },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    minHeight: normalize(44),
    paddingHorizontal: Spacing.sm,
    borderWidth: 1,
    borderRadius: RadiusSizes.md,
  },
  address: { gap: Spacing.sm, minHeight: normalize(48) },
  sign: { ...globalStyles.center, width: normalize(40), height: normalize(40), borderRadius: normalize(20) },
  detail: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  input: { ...globalStyles.fill, minWidth: 0, paddingVertical: 0 },
});
