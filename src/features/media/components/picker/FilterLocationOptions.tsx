/*
 * Shows two check boxes, one for pictures with a location and one for those without, and turns
 * their state into a single filter value. That value is the only state: both ticks are derived
 * from it, and a press computes the next value from the present one. An effect then reports each
 * new value to the parent.
 */
import MapPin from 'lucide-react-native/icons/map-pin';
import MapPinOff from 'lucide-react-native/icons/map-pin-off';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showError } from '@/core/utils/feedback';
import { ImageFilterType } from '@/features/map/constants/imageFilterType';

const { ALL, LOCATION, NO_LOCATION, NONE } = ImageFilterType;

/** `own` is the filter with only this box ticked, `other` the one with only the other. */
const BOXES = [
  { own: LOCATION, other: NO_LOCATION, Icon: MapPin, text: 'title_image_location_exist' },
  { own: NO_LOCATION, other: LOCATION, Icon: MapPinOff, text: 'title_image_location_none' },
] as const;

interface FilterLocationOptionsProps {
  initType?: ImageFilterType;
  /** Also called once at the start. */
  onStateChanged: (type: ImageFilterType) => void;
}

/**
 * `initType` is read only for the first render. A later change of it doesn't move the boxes.
 */
export function FilterLocationOptions({ initType = ALL, onStateChanged }: FilterLocationOptionsProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const [type, setType] = useState(initType);
  // An effect event calls the newest `onStateChanged` without being a dependency. A parent that
  // passes a new function at each render therefore doesn't cause another report.
  const report = useEffectEvent(onStateChanged);
  useEffect(() => report(type), [type]);

  // With ALL both boxes are ticked, so a press on the LOCATION box unticks it and leaves
  // NO_LOCATION. A second press on it ticks it again and gives ALL.
  const toggle = ({ own, other }: (typeof BOXES)[number]) => {
    // The last ticked box can't be unticked: the press shows an error and the state stays as it
    // is.
    if (type === own) return showError(t('error_image_filter_selection_required'));
    // NONE has no ticked box, and no press leads to it, so it can only come from `initType`. The
    // pressed box then becomes the only ticked one.
    if (type === NONE) return setType(own);
    setType(type === ALL ? other : ALL);
  };
  return (
    <View style={styles.boxes}>
      {BOXES.map(box => (
        <MyCheckbox
          key={box.own}
          isChecked={type === ALL || type === box.own}
          onClick={() => toggle(box)}
          rightComponent={
            <View style={styles.label}>
              <box.Icon size={normalize(12)} color={color.interface[80]} />
              <MyTextXs numberOfLines={1}>{t(box.text)}</MyTextXs>
            </View>
          }
          style={styles.box}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  boxes: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', columnGap: Spacing.xxs, flexShrink: 1 },
  box: { minHeight: normalize(36) },
  label: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxxs, marginStart: Spacing.xxxs },
});
