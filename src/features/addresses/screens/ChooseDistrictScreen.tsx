import ChevronDown from 'lucide-react-native/icons/chevron-down';
import X from 'lucide-react-native/icons/x';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { getCountryName, SupportedCountries } from '@/core/i18n/countries';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { MyPrimaryBottomButton } from '@/core/ui/buttons/bottomButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { MyDivider } from '@/core/ui/layout/dividers';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import type { MyActionSheetProps } from '@/core/ui/modals/MyActionSheet';
import { MyModalType } from '@/core/ui/modals/sheetSelection';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumSm } from '@/core/ui/text/textVariants';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { useSelectedLocation } from '@/core/utils/actions/useSelectedLocation';
import { AreaSelectionView, type AreaSelectionHandle } from '../components/AreaSelectionView';
import type { AreaSelection } from '../functions/areaSelection';

interface ChooseDistrictParams {
  /** Two letters. */
  country?: string;
  provinces?: AreaSelection;
  /** Without it, the choice becomes the person's home area. */
  onAreaSelected?: (provinces: AreaSelection, country: string) => void;
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHOOSE_DISTRICT]: ChooseDistrictParams;
  }
}

/** Picks an area: a country, some of its provinces, or districts of one of them. */
export function ChooseDistrictScreen() {
  const { t } = useTranslation();
  const theme = useCustomTheme();
  const { color } = theme;
  const params = useRouteParams(ScreenConstant.CHOOSE_DISTRICT);
  const { selectedLocation, setSelectedLocation } = useSelectedLocation();
  const [country, setCountry] = useState(params.country ?? selectedLocation.country);
  const area = useRef<AreaSelectionHandle>(null);

  function chooseCountry() {
    const countries = SupportedCountries.map(code => ({ id: code, name: getCountryName(code) }));
    const sheet: MyActionSheetProps<(typeof countries)[number]> = {
      type: MyModalType.RADIO,
      title: t('title_choose_modal_country'),
      datas: countries,
      itemsSelected: countries.filter(({ id }) => id === country),
      buttonName: t('title_admin_revenue_by_menu_filter_modal_apply'),
      theme,
      onPress: chosen => chosen && setCountry(chosen.id),
    };
    openModal(ModalName.MY_ACTION_SHEET, sheet);
  }

  function apply() {
    const provinces = area.current?.getData();
    if (!provinces) return;
    if (params.onAreaSelected) params.onAreaSelected(provinces, country);
    else setSelectedLocation({ provinces, country });
    goBack();
  }

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader
        title={t('title_choose_area')}
        leftCustomComponent={<X size={normalize(24)} color={color.text[100]} />}
      />
      <MyTouchableOpacity accessibilityRole="button" style={styles.country} onPress={chooseCountry}>
        <MyTextMediumSm>{getCountryName(country)}</MyTextMediumSm>
        <ChevronDown size={normalize(16)} color={color.interface[80]} />
      </MyTouchableOpacity>
      <MyDivider />
      <AreaSelectionView ref={area} provinces={params.provinces} country={country} />
      <MyPrimaryBottomButton
        title={t('btn_app_apply')}
        color={color.primary}
        titleColor={color.primaryContrast}
        onPress={apply}
      />
    </MySafeAreaView>
  );
}

const styles = StyleSheet.create({
  country: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xs,
    height: normalize(48),
  },
});
