/*
 * Draws the rows of the planner's search results: a task or event, a friend's birthday, and a
 * holiday. Each row takes the typed text along so that its hits can be marked. Tasks and events
 * are handed to the planner's own row component, while the other two build their layout here from
 * shared styles. Those two mark the hits in the name first and pass the result on as markup, with
 * the hit colours taken from the theme. Only the holiday row opens a screen by itself; the
 * birthday row has no press handler.
 */
import Cake from 'lucide-react-native/icons/cake';
import PartyPopper from 'lucide-react-native/icons/party-popper';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { FoundBirthday, FoundHoliday, PlannerItem } from '@/core/network/answers/planner';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { replaceWithBackground } from '@/features/chat/functions/searchHits';
import { useDisplayName } from '@/features/people/hooks/useKnownPeople';
import { TaskItemContainer } from '@/features/planner/components/TaskItemContainer';
import { useEvent } from '@/features/planner/hooks/useEvent';
import { asTaskModel } from '../data/foundItem';

interface Typed {
  textSearch: string;
}

/** The stored row follows what is done with the item; an item that isn't stored stays as the server found it. */
export function ItemRow({ item, textSearch }: Typed & { item: PlannerItem }) {
  // The lookup goes by id alone, so the row can be drawn at once from the found item and changes
  // over when a stored event turns up.
  const { eventDetail } = useEvent(item.id);
  return <TaskItemContainer event={eventDetail ?? asTaskModel(item)} textSearch={textSearch} needFetchData />;
}

/**
 * This is a hook because it reads the theme, so it has to run on every render. Both rows spread it
 * in markup that is drawn unconditionally, which keeps the order of hooks stable; moving a spread
 * behind a condition would break that.
 */
const useHitLook = () => {
  const { color } = useTheme();
  return { colorHighlight: color.primary, backgroundColorHighlight: 'transparent' };
};

export function BirthdayRow({ birthday: { user }, textSearch }: Typed & { birthday: FoundBirthday }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Hits are marked in the name before it is put into the translated sentence. A typed word that
  // also occurs in the sentence is therefore not marked there.
  const name = replaceWithBackground(useDisplayName(user), textSearch);
  return (
    <View style={styles.row}>
      <View>
        <MyAvatar source={getPhotoUrl(user?.avatar)} size={PICTURE} />
        <View style={[styles.mark, { backgroundColor: color.primary }]}>
          <Cake size={normalize(11)} color={color.primaryContrast} />
        </View>
      </View>
      <View style={globalStyles.fill}>
        <MyTextMedium
          markup={t('title_vererizi_birthday_my_friend').format(name)}
          {...useHitLook()}
          numberOfLines={1}
        />
        <MyTextSmGray numberOfLines={1}>{t('title_vererizi_birthday_my_friend_description')}</MyTextSmGray>
      </View>
    </View>
  );
}

export function HolidayRow({ holiday, textSearch }: Typed & { holiday: FoundHoliday }) {
  const { color } = useTheme();
  // The whole holiday goes along as the route parameter, not just an id.
  const openDetail = () => navigate(ScreenConstant.VERERIZI_HOLIDAY_DETAIL_SCREEN, { holiday });
  return (
    <MyTouchableOpacity onPress={openDetail} style={styles.row}>
      <View style={[styles.icon, { backgroundColor: color.primaryLight }]}>
        <PartyPopper size={normalize(20)} color={color.primary} />
      </View>
      <MyTextMedium
        markup={replaceWithBackground(holiday.holiday_name, textSearch)}
        {...useHitLook()}
        numberOfLines={1}
        style={globalStyles.fill}
      />
    </MyTouchableOpacity>
  );
}

/**
 * The components above may use this since they read it only when they render. The styles below
 * read it while the module loads, so it must stay before them.
 */
const PICTURE = normalize(40);

/**
 * The mark is placed against the view that wraps the avatar and hangs 3 units over its corner;
 * "end" follows the writing direction. Radii are half the side, 9 of 18 and half of PICTURE, which
 * makes both shapes circles.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: normalize(60),
    paddingHorizontal: Spacing.md,
  },
  mark: {
    ...globalStyles.center,
    position: 'absolute',
    top: -normalize(3),
    end: -normalize(3),
    width: normalize(18),
    height: normalize(18),
    borderRadius: normalize(9),
  },
  icon: { ...globalStyles.center, width: PICTURE, height: PICTURE, borderRadius: PICTURE / 2 },
});
