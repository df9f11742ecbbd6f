/*
 * Draws the form part in which a map post gets its stickers, category, place and, for some kinds,
 * an end date. The user's changes collect in one state that takes over from the stored tag at the
 * first change, and completeChoice turns whichever applies into the full choice that is drawn. The
 * parent doesn't receive changes as they happen: it asks through the ref, which either returns the
 * data or switches on the error texts.
 */
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import MapPin from 'lucide-react-native/icons/map-pin';
import Plus from 'lucide-react-native/icons/plus';
import { useImperativeHandle, useState } from 'react';
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { keyboard } from '@/core/platform/keyboard';
import { chipFrame } from '@/core/ui/buttons/chipFrame';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { FieldError } from '@/core/ui/forms/FieldError';
import { MyLabel } from '@/core/ui/inputs/MyRequiredText';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTabTickView } from '@/core/ui/tabs/MyTabTickView';
import { MyTextSm, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { DatePickerType } from '@/core/utils/datePickerType';
import { formatDateMMDDYYYY, getDatePlusByDay, getDayJs, getNow } from '@/core/utils/dates';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { formatNumber } from '@/core/utils/number';
import { getStickerName } from '@/features/map/functions/labels';
import {
  belongsTo,
  completeChoice,
  stickerDataOf,
  type StickerChoice,
  type StickerData,
  type TagPlace,
} from '../functions/stickerChoice';
import { useFetchUserStickerList } from '../hooks/useFetchUserStickerList';
import { FilterChipList } from './FilterChipList';

export interface StickerChooserHandle {
  /** What the post's request takes. Nothing while something is missing, and then says so in the form. */
  getStickerData(): StickerData | undefined;
}

/** The tag of a post that is being edited, if it has one. */
interface StickerChooserProps extends Pick<StickerChoice, 'stickerTags' | 'category' | 'address' | 'endDate'> {
  /** A hidden chooser keeps what was chosen. */
  isShowView: boolean;
  /**
   * Decides which tab the stored tag belongs to. The other stored values count only once such a
   * tab is found.
   */
  stickerKey?: string | null;
  ref?: Ref<StickerChooserHandle>;
}

const WALLET_STICKER_TAB = 2;
/** The keyboard must be gone before the map measures itself. */
const BEFORE_MAP = 200;

/**
 * The value is display text only; an empty or null one makes the hint appear in its place.
 */
interface PickedFieldProps {
  icon: ReactNode;
  label: string;
  isRequired?: boolean;
  value?: string | null;
  hint: string;
  onPress: () => void;
}

/**
 * Looks like an input but is a button: nothing is typed here, and the value comes from the picker
 * that onPress opens.
 */
function PickedField({ icon, label, isRequired, value, hint, onPress }: PickedFieldProps) {
  const { color } = useTheme();
  return (
    <>
      <SectionLabel icon={icon} label={label} isRequired={isRequired} />
      <MyTouchableOpacity
        accessibilityRole="button"
        style={[styles.field, { borderColor: color.interface[30] }]}
        onPress={onPress}
      >
        <MyTextSm autolink={false} style={!value && { color: color.text[60] }}>
          {value || hint}
        </MyTextSm>
      </MyTouchableOpacity>
    </>
  );
}

/**
 * PickedField stands above this constant and can still use it, because it reads it only when it
 * renders.
 */
const SectionLabel = ({ icon, label, isRequired }: { icon: ReactNode; label: string; isRequired?: boolean }) => (
  <View style={styles.label}>
    {icon}
    <MyLabel isRequired={isRequired} style={styles.labelText}>
      {label}
    </MyLabel>
  </View>
);

/** The part of a map post's form that tags it: what is offered, where, and until when. */
export function MapPostStickerChooserComponent({ isShowView, stickerKey, ref, ...stored }: StickerChooserProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { stickerTabTypeList: tabs } = useFetchUserStickerList(true, true);
  // Stays undefined until the user changes something, which lets the stored tag take effect when
  // the tabs arrive late. Pressing a tab replaces the whole object with just the new type, so
  // stickers, category, place and date picked under the former tab are dropped from it.
  const [made, setMade] = useState<StickerChoice>();
  // Turns on the error texts, so an untouched form doesn't open with complaints.
  const [isChecked, setIsChecked] = useState(false);

  const storedTab = tabs.find(tab => belongsTo(tab, stickerKey));
  // What the user made goes first, then the stored tag. While the tabs are still loading no stored
  // tab is found, and the choice starts out empty.
  const chosen = made ?? (storedTab ? { ...stored, stickerType: storedTab.sticker_type.id } : {});
  const choice = completeChoice(chosen, tabs);
  const { tab, stickerTags, category, address, endDate, needsEndDate } = choice;
  // The first change builds on the choice so far: altering just the address of a stored tag keeps
  // its stickers, category and date. The type of the tab on show is written along, so that the
  // choice stays tied to that tab.
  const change = (more: StickerChoice) =>
    setMade(before => ({ ...(before ?? chosen), stickerType: tab?.sticker_type.id, ...more }));

  // Without a dependency list the handle is renewed after each render, so the parent gets the data
  // of the latest choice.
  useImperativeHandle(ref, () => ({
    getStickerData() {
      const data = stickerDataOf(choice, getNow());
      // A failed attempt shows the errors and a successful one hides them. Each text also checks
      // its own value, so it goes away as soon as the gap is filled, without another attempt.
      setIsChecked(!data);
      return data;
    },
  }));

  useEmitter(EmitEventConstant.STICKER_DATA_CHANGED, ({ user_sticker }) => {
    const earned = user_sticker?.sticker;
    // A sticker that comes in is picked for the user only if none is picked yet and it belongs to
    // the tab on show. This never overrides a choice, and an event without a sticker does nothing.
    if (earned?.id && stickerTags.length === 0 && tab && belongsTo(tab, earned.sticker_key))
      change({ stickerTags: [earned.id] });
  });

  function onChooseAddress() {
    keyboard.dismiss();
    const open = () =>
      navigate(ScreenConstant.MAP_PICKER, {
        location: address,
        isEditUserAddress: true,
        // Runs when the map hands back a place, possibly long after the press. The updater form of
        // setMade then builds on the state of that moment.
        callback: (place: TagPlace) => change({ address: place }),
      });
    setTimeout(open, BEFORE_MAP);
  }

  // With no end date yet the calendar opens 30 days ahead. That is only a proposal: nothing is
  // stored until a day is picked, so the date still counts as missing if the calendar is closed.
  const onChooseExpiryTime = () =>
    openModal(ModalName.MY_CALENDAR_PICKER, {
      isMultiple: false,
      mode: DatePickerType.calendar,
      selected: endDate ?? getDatePlusByDay(30),
      minimumDate: getNow(),
      // Picking 5 March stores the last moment of 5 March, so the picked day counts in full and
      // today is still a date in the future.
      onTimePickerChange: (day: string) => change({ endDate: getDayJs(day).endOf('day').toDate() }),
    });

  // Comes after the hooks, so that a hidden chooser goes on answering getStickerData and listening
  // for stickers.
  if (!isShowView) return null;
  const icon = { size: normalize(18), color: color.interface[80] };
  return (
    <View style={styles.section}>
      <MyTabTickView
        isFixed={false}
        contentContainerStyle={styles.row}
        textStyle={{ fontSize: FontSizes.xs }}
        filterTags={tabs.map(({ sticker_type }) => ({ type: sticker_type.id, name: sticker_type.name ?? '' }))}
        filterTag={tab?.sticker_type.id}
        onTabPress={type => setMade({ stickerType: String(type) })}
      />
      <FilterChipList
        isMultipleSelect
        filterTags={(tab?.user_stickers ?? []).map(({ quantity, sticker }) => ({
          type: sticker?.id ?? '',
          name: `${getStickerName(sticker?.sticker_key, t) ?? sticker?.name ?? ''} x${formatNumber(quantity ?? 0)}`,
        }))}
        filterTag={stickerTags}
        onFilterListSelected={tags => change({ stickerTags: tags })}
        backgroundSelectedColor={color.primaryLight}
        borderSelectedColor={color.primary}
        textColorSelected={color.text[100]}
        style={styles.chips}
        contentContainerStyle={styles.row}
        ListFooterComponent={
          <MyTouchableOpacity
            accessibilityRole="button"
            style={[chipFrame, { borderColor: color.secondary }]}
            onPress={() => navigate(ScreenConstant.WALLET_MANAGER_SCREEN, { tab: WALLET_STICKER_TAB })}
          >
            <Plus size={normalize(14)} color={color.secondary} />
            <MyTextXs style={{ color: color.secondary }}>{t('btn_create_post_buy_tag')}</MyTextXs>
          </MyTouchableOpacity>
        }
      />
      <FieldError text={isChecked && stickerTags.length === 0 ? t('invalid_create_post_stickers') : undefined} />

      <SectionLabel icon={<LayoutGrid {...icon} />} label={t('title_create_post_categories')} />
      <FilterChipList
        filterTags={(tab?.categories ?? []).map(({ id, name }) => ({ type: id ?? '', name: name ?? '' }))}
        filterTag={category}
        contentContainerStyle={styles.row}
        onFilterSelected={id => change({ category: id })}
      />

      <PickedField
        icon={<MapPin {...icon} />}
        label={t('title_create_post_position_on_map')}
        value={address?.name}
        hint={t('hint_create_post_address_empty')}
        onPress={onChooseAddress}
      />
      {needsEndDate && (
        <>
          <PickedField
            isRequired
            icon={<CalendarDays {...icon} />}
            label={t('title_create_post_expiry_time')}
            value={endDate ? formatDateMMDDYYYY(endDate) : undefined}
            hint={t('hint_create_post_expiry_time_empty')}
            onPress={onChooseExpiryTime}
          />
          <FieldError text={isChecked && !endDate ? t('invalid_create_post_end_time') : undefined} />
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingTop: Spacing.xs },
  chips: { marginTop: Spacing.xs },
  // A strip's height is rounded down, which would cut off the lower edges.
  row: { paddingBottom: 2 },
  label: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    marginHorizontal: Spacing.md,
    marginTop: Spacing.smd,
    marginBottom: Spacing.xs,
  },
  labelText: { marginBottom: 0 },
  field: {
    minHeight: normalize(50),
    justifyContent: 'center',
    marginHorizontal: Spacing.md,
    padding: Spacing.xs,
    borderWidth: normalize(1),
    borderRadius: normalize(6),
  },
});
