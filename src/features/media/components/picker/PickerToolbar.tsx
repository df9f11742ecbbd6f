/*
 * Draws the row between header and grid, with a button that clears the new selection and, in a
 * picker for the map, the location filter. The map also adds a notice above the row, with a link
 * to a help page. The row keeps no state: deselecting goes straight to the selection rules, and
 * the filter's value goes up to the parent.
 */
import SquareMinus from 'lucide-react-native/icons/square-minus';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { SUPPORT_IMAGE_LOCATION_CAPTURE } from '@/core/network/endpoints';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import { WavingHandText } from '@/core/ui/text/WavingHandText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { ImageFilterType } from '@/features/map/constants/imageFilterType';
import { deselectNewFiles } from '../../data/selectionRules';
import { FilterLocationOptions } from './FilterLocationOptions';

function LocationNotice() {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Used twice: as the text of the link and as the title of the web page that it opens.
  const title = t('title_photo_picker_notice_support');
  return (
    <View style={[styles.notice, { backgroundColor: color.secondaryLight }]}>
      <WavingHandText
        preTextComponent={<MyTextXs>{`${t('title_photo_picker_notice_on_camera_location')} `}</MyTextXs>}
        text={title}
        fontSize={FontSizes.xs}
        onPress={() => navigate(ScreenConstant.WEBVIEW, { title, url: SUPPORT_IMAGE_LOCATION_CAPTURE })}
      />
    </View>
  );
}

interface PickerToolbarProps {
  isForMap: boolean;
  /**
   * Called only while `isForMap` is true, as the filter isn't mounted otherwise. It is also called
   * when the filter mounts, with its default of ALL, so the parent has to expect a call without
   * any press.
   */
  onFilterChange: (type: ImageFilterType) => void;
}

/** What stands between the picker's header and its grid. */
export function PickerToolbar({ isForMap, onFilterChange }: PickerToolbarProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <>
      {isForMap && <LocationNotice />}
      <View style={styles.row}>
        <MyTouchableOpacity onPress={deselectNewFiles} style={styles.deselect}>
          <SquareMinus size={normalize(18)} color={color.interface[80]} strokeWidth={1.5} />
          <MyTextSm numberOfLines={1}>{t('btn_photo_picker_unselected')}</MyTextSm>
        </MyTouchableOpacity>
        {isForMap && <FilterLocationOptions onStateChanged={onFilterChange} />}
      </View>
    </>
  );
}

/**
 * `space-between` puts the button at the start and the filter at the end. Without the filter the
 * button stays at the start.
 */
const styles = StyleSheet.create({
  notice: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: Spacing.sm },
  deselect: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs, height: normalize(44) },
});
