import { useState, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { goBack } from '@/core/navigation/navigation';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { MyList } from '@/core/ui/lists/MyList';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSmGray } from '@/core/ui/text/textVariants';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { formatPhone } from '@/core/utils/phone';
import type { PickedContact } from '../functions/toSentContact';
import { CONTACT_ITEM_HEIGHT } from './contactItemHeight';
import { ShareContactBottomComponent, type ContactLook } from './ShareContactBottomComponent';

export interface ContactPickerParams {
  /** Gets the chosen records, in the order in which they were ticked. */
  submitContact: (list: PickedContact[]) => unknown;
}

interface ContactPickerProps<Item> extends ContactPickerParams {
  title: string;
  /** Undefined while they are being read. */
  items?: readonly Item[];
  lookOf: (item: Item) => ContactLook;
  onSearch: (text: string) => void;
  empty: ReactElement;
}

interface ContactRowProps {
  look: ContactLook;
  isChosen: boolean;
  onToggle: () => void;
}

function ContactRow({ look: { name, avatar, ...look }, isChosen, onToggle }: ContactRowProps) {
  const phone = formatPhone(look.phone);
  return (
    <View style={styles.row}>
      <MyAvatar source={getPhotoUrl(avatar)} size={normalize(56)} />
      <View style={styles.texts}>
        <MyTextBold autolink={false} numberOfLines={1}>
          {name}
        </MyTextBold>
        {phone && phone !== name ? (
          <MyTextSmGray autolink={false} numberOfLines={1}>
            {phone}
          </MyTextSmGray>
        ) : null}
      </View>
      <MyCheckbox aria-label={name} isChecked={isChosen} onClick={onToggle} />
    </View>
  );
}

const Separator = () => <MyDivider />;

/** A screen on which people are searched, ticked and sent into a chat. */
export function ContactPicker<Item extends PickedContact>(props: ContactPickerProps<Item>) {
  const { title, items, lookOf, onSearch, submitContact, empty } = props;
  const { t } = useTranslation();
  const [chosen, setChosen] = useState<Item[]>([]);
  const [search, setSearch] = useState('');
  useAnnouncedResults(search, items?.length);
  const keyOf = (item: Item) => lookOf(item).key;
  const chosenKeys = new Set(chosen.map(keyOf));

  const toggle = (item: Item) =>
    setChosen(before => {
      const others = before.filter(other => keyOf(other) !== keyOf(item));
      return others.length < before.length ? others : [...before, item];
    });
  const find = (text: string) => {
    setSearch(text);
    onSearch(text);
  };
  const submit = () => {
    submitContact(chosen);
    goBack();
  };

  return (
    <TitledScreen title={title}>
      <MySearch placeholder={t('title_app_search')} onTextChange={find} />
      {items ? (
        <MyList
          data={items}
          extraData={chosenKeys}
          keyExtractor={keyOf}
          renderItem={({ item }) => (
            <ContactRow look={lookOf(item)} isChosen={chosenKeys.has(keyOf(item))} onToggle={() => toggle(item)} />
          )}
          ItemSeparatorComponent={Separator}
          empty={empty}
        />
      ) : (
        <HomeLoading />
      )}
      {chosen.length > 0 && (
        <ShareContactBottomComponent listContact={chosen} lookOf={lookOf} unSelectContact={toggle} submit={submit} />
      )}
    </TitledScreen>
  );
}

const styles = StyleSheet.create({
  row: {
    height: CONTACT_ITEM_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
  },
  texts: { flex: 1 },
});
