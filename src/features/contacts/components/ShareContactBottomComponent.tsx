import SendHorizontal from 'lucide-react-native/icons/send-horizontal';
import X from 'lucide-react-native/icons/x';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { makeTextColor } from '@/core/utils/markup';

/** How a picker shows one of its records. Records with the same `key` are the same person. */
export interface ContactLook {
  key: string;
  name: string;
  phone?: string | null;
  avatar?: string | null;
}

interface ShareContactBottomProps<Item> {
  listContact: readonly Item[];
  lookOf: (item: Item) => ContactLook;
  unSelectContact: (item: Item) => void;
  submit: () => void;
}

function Chosen({ name, avatar, onRemove }: Pick<ContactLook, 'name' | 'avatar'> & { onRemove: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyTouchableOpacity aria-label={`${t('label_contact_remove')}: ${name}`} style={styles.chosen} onPress={onRemove}>
      <MyAvatar source={getThumbnailUrl(avatar)} size={normalize(40)} />
      <View style={[styles.mark, { backgroundColor: color.interface[60] }]}>
        <X size={normalize(12)} color="white" strokeWidth={3} />
      </View>
    </MyTouchableOpacity>
  );
}

/** The strip under a picker: who is chosen, and the send button. */
export function ShareContactBottomComponent<Item>({
  listContact,
  lookOf,
  unSelectContact,
  submit,
}: ShareContactBottomProps<Item>) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={[styles.strip, { borderColor: color.interface[30] }]}>
      <MyTextSm
        markup={t('title_share_contact_bottom_component_choose_contact').format(makeTextColor(listContact.length))}
      />
      <View style={styles.row}>
        <ScrollView horizontal keyboardShouldPersistTaps="always" showsHorizontalScrollIndicator={false}>
          {listContact.map(item => {
            const { key, name, avatar } = lookOf(item);
            return <Chosen key={key} name={name} avatar={avatar} onRemove={() => unSelectContact(item)} />;
          })}
        </ScrollView>
        <MyIconButton
          aria-label={t('label_contact_send')}
          icon={<SendHorizontal size={normalize(22)} color={color.primaryContrast} />}
          onPress={submit}
          style={[styles.send, { backgroundColor: color.primary }]}
        />
      </View>
    </View>
  );
}

const MARK = normalize(18);
const SEND = normalize(44);

const styles = StyleSheet.create({
  strip: { borderTopWidth: 1, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm, gap: Spacing.xxs },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  chosen: { paddingVertical: Spacing.xxs, paddingEnd: Spacing.xls, marginEnd: Spacing.xls },
  mark: {
    ...globalStyles.center,
    position: 'absolute',
    top: 0,
    end: 0,
    width: MARK,
    height: MARK,
    borderRadius: MARK / 2,
  },
  send: { ...globalStyles.center, width: SEND, height: SEND, borderRadius: SEND / 2 },
});
