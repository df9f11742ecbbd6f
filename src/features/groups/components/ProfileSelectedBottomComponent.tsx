/*
 * Draws a horizontal row of selected people, each with a small remove button, next to a round
 * submit button. The selection belongs to the parent: a remove button only reports its item, and
 * the row changes when `usersSelected` does. Items may be users or records that wrap one, so the
 * avatar, the name and the key are read from `user` first.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MyFlatList } from '@/core/ui/lists/MyFlatList';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getUserAvatar } from '@/features/friends/components/getUserAvatar';
import { getUserDisplayName, type NamedUser } from '@/features/people/functions/userDisplayName';

type Person = NamedUser & { avatar?: string | null };

/** A user, or a record that holds one. */
type Selected = Person & { user?: Person | null };

/**
 * Generic, so that the parent gets its own item type back in `onRemoveItemSelected` and needs no
 * cast.
 */
interface ProfileSelectedProps<Item> {
  usersSelected: readonly Item[];
  onSubmit: () => void;
  /**
   * Gets the whole item as it stands in `usersSelected`, not the user inside it.
   */
  onRemoveItemSelected: (item: Item) => void;
  /** Shows the arrow even while nobody is selected. */
  needShowBottomArrow?: boolean;
}

/**
 * `person` is already unwrapped, and `onRemove` takes no argument because the caller's closure
 * holds the item. The name goes into the button's label, as a screen reader couldn't otherwise
 * tell one remove button from the next.
 */
function SelectedPerson({ person, onRemove }: { person: Person; onRemove: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={styles.person}>
      <MyAvatar source={getUserAvatar(person)} />
      <MyIconButton
        aria-label={`${t('btn_app_delete')} ${getUserDisplayName(person)}`}
        icon={<X size={normalize(11)} color={color.text[0]} strokeWidth={3} />}
        onPress={onRemove}
        style={[styles.remove, { backgroundColor: color.interface[60], borderColor: color.background.primary }]}
      />
    </View>
  );
}

/** The strip under a list of people: who has been selected, and the arrow that submits. */
export function ProfileSelectedBottomComponent<Item extends Selected>(props: ProfileSelectedProps<Item>) {
  const { usersSelected, onSubmit, onRemoveItemSelected, needShowBottomArrow = false } = props;
  const { t } = useTranslation();
  const { color } = useTheme();
  // Stands after the hooks, which must run in the same order on every render, also when the strip
  // is hidden.
  if (usersSelected.length === 0 && !needShowBottomArrow) return null;
  // The key is the wrapped user's id, then the item's own, then its position. A record with id 42
  // around user 7 gets the key 7, so the same user must not be in the selection twice. Taps are
  // let through while the keyboard is open, so removing someone during a search takes one tap.
  return (
    <View style={[styles.strip, { backgroundColor: color.background.primary, borderColor: color.interface[30] }]}>
      <MyFlatList
        horizontal
        data={usersSelected}
        keyExtractor={(item, index) => item.user?.id ?? item.id ?? String(index)}
        keyboardShouldPersistTaps="always"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.people}
        renderItem={({ item }) => (
          <SelectedPerson person={item.user ?? item} onRemove={() => onRemoveItemSelected(item)} />
        )}
      />
      <MyTouchableOpacity
        aria-label={t('btn_app_ok')}
        onPress={() => onSubmit()}
        style={[styles.submit, { backgroundColor: color.primary }]}
      >
        <ArrowRight size={normalize(24)} color={color.primaryContrast} />
      </MyTouchableOpacity>
    </View>
  );
}

/**
 * The remove button sticks out over the avatar's top corner by about a quarter of its width, 5 of
 * 19. `end` and `marginEnd` follow the reading direction, so the layout mirrors itself in
 * right-to-left languages.
 */
const styles = StyleSheet.create({
  strip: { flexDirection: 'row', alignItems: 'center', height: normalize(68), borderTopWidth: 1 },
  people: { alignItems: 'center', paddingStart: Spacing.md, paddingVertical: Spacing.sm },
  person: { marginEnd: Spacing.sm },
  remove: {
    ...globalStyles.center,
    position: 'absolute',
    top: -normalize(5),
    end: -normalize(5),
    width: normalize(19),
    height: normalize(19),
    borderRadius: normalize(10),
    borderWidth: 2,
  },
  submit: {
    ...globalStyles.center,
    width: normalize(44),
    height: normalize(44),
    borderRadius: normalize(22),
    marginStart: Spacing.xs,
    marginEnd: Spacing.md,
  },
});
