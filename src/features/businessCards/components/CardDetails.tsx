/*
 * Shows a whole business card on a scrolling page: the picture, the rows of text, the photos and,
 * on somebody else's card, a button to chat with its support. It serves stored cards as well as
 * drafts, whose picture may still be a local file. `rowsOf` turns the card into labelled texts and
 * applies the masking, and the page leaves out whatever is empty. Pressing a photo opens the
 * previewer with all the pictures of its section.
 */
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { BusinessCard } from '@/core/network/answers/businessCards';
import { isMe } from '@/core/storage/signInKeys';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { MyDivider } from '@/core/ui/layout/dividers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextSm, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { MediaRecord } from '@/core/utils/files/mediaRecords';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { formatPhone } from '@/core/utils/phone';
import { maskEmail, maskPhone } from '@/features/friends/functions/maskContact';
import { openChatCsBusiness } from '../data/openChatCsBusiness';
import type { CardDraft } from '../functions/cardForm';
import { describeAddress, phonesOf } from '../functions/cardTexts';
import { CardAvatar } from './CardAvatar';
import { ImageViewRatio } from './ImageViewRatio';

/** A stored card, or one that is previewed before it is saved. */
export type ShownCard = Omit<BusinessCard, 'id'> & Pick<CardDraft, 'avatarLocal'>;

/**
 * Gives the rows in the order in which they are shown, as pairs of a text key and a value. Masking
 * covers the phone numbers and the e-mail address only; the contact's name, the homepage and the
 * addresses stay readable. The keys must differ, because the page uses them as React keys.
 */
function rowsOf(card: ShownCard, isMasked: boolean): [TextKey, string | null | undefined][] {
  // Numbers are formatted first and masked afterwards: '+61491570110' becomes '(+61) 491-570-110'
  // and then '(+61) ***-***-110'. The country code and the grouping thus stay visible.
  const phones = phonesOf(card).map(phone => formatPhone(phone));
  // Several phone numbers or addresses are joined into one value, a line for each. An empty list
  // gives an empty string, and the page drops that row just as it drops a missing value.
  return [
    ['title_business_card_create_name', card.company_name],
    ['title_business_card_create_description', card.company_introduction],
    ['title_business_card_create_phone_number', phones.map(phone => (isMasked ? maskPhone(phone) : phone)).join('\n')],
    ['title_business_card_create_person_name', card.contact_person_name],
    ['title_business_card_create_person_position', card.contact_person_position],
    ['title_business_card_create_email', isMasked ? maskEmail(card.email) : card.email],
    ['title_business_card_create_homepage', card.store_link],
    ['title_business_card_create_address', card.addresses?.map(describeAddress).join('\n')],
  ];
}

const SectionTitle = ({ text }: { text: TextKey }) => {
  const { t } = useTranslation();
  return (
    <MyTextBold role="heading" style={styles.title}>
      {t(text)}
    </MyTextBold>
  );
};

/**
 * The whole list goes along with the position of the pressed picture, so the index must refer to
 * this same list and not to a filtered or sorted copy.
 */
const preview = (images: readonly MediaRecord[], index: number) =>
  navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images, index });

/**
 * The file's `url` is the React key, so a picture should not occur twice in the list.
 */
function CardPhotos({ images }: { images: readonly MediaRecord[] }) {
  return (
    <View>
      <SectionTitle text="title_business_card_create_images" />
      <View style={styles.photos}>
        {images.map((file, index) => (
          <ImageViewRatio key={file.url} file={file} onPressed={() => preview(images, index)} style={styles.photo} />
        ))}
      </View>
    </View>
  );
}

/**
 * A row that scrolls sideways. It shows small thumbnails, but the previewer gets the original
 * records. The labels count from 1, so the picture at index 0 is read out as number 1.
 */
function ProductPhotos({ images }: { images: readonly MediaRecord[] }) {
  const { t } = useTranslation();
  return (
    <View>
      <SectionTitle text="title_business_card_create_products" />
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.products}>
        {images.map((file, index) => (
          <MyTouchableOpacity
            key={file.url}
            aria-label={`${t('label_media_preview')} ${index + 1}`}
            onPress={() => preview(images, index)}
          >
            <Thumbnail source={getThumbnailUrl(file.url)} style={styles.product} />
          </MyTouchableOpacity>
        ))}
      </ScrollView>
    </View>
  );
}

/** All that stands on a card. `isMasked` hides most of the phone numbers and of the e-mail address. */
export function CardDetails({ card, isMasked }: { card: ShownCard; isMasked: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The lists may be missing or empty. Their lengths are turned into booleans below, because a
  // bare 0 would be rendered, and React Native does not allow text outside a text component. The
  // chat button needs a `support_link` and a card that is not one's own.
  const { card_images, product_images, avatarLocal, support_link } = card;
  // The stored picture comes first, then the cropped local one, then the local one as it was
  // picked. `||` is used and not `??`, so that an empty `avatar` also falls through to the local
  // file.
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View style={styles.avatar}>
        <CardAvatar source={card.avatar || avatarLocal?.cropUri || avatarLocal?.uri} size={78} drawingSize={46} />
      </View>
      <MyDivider type={DividerType.md} />
      <SectionTitle text="title_business_card_detail_section" />
      {rowsOf(card, isMasked).map(
        ([label, value]) =>
          !!value && (
            <View key={label} style={styles.row}>
              <MyTextXsGray style={styles.label}>{t(label)}</MyTextXsGray>
              <MyTextSm url style={styles.value}>
                {value}
              </MyTextSm>
            </View>
          ),
      )}
      {!!card_images?.length && (
        <>
          <MyDivider type={DividerType.md} style={styles.divider} />
          <CardPhotos images={card_images} />
        </>
      )}
      {!!product_images?.length && (
        <>
          <MyDivider type={DividerType.md} style={styles.divider} />
          <ProductPhotos images={product_images} />
        </>
      )}
      {!!support_link && !isMe(card.user_id) && (
        <MyPrimaryTextButton
          title={t('btn_business_card_chat_cs_room')}
          icon={<MessageCircle size={normalize(20)} color={color.secondary} />}
          onPress={() => void openChatCsBusiness(support_link)}
          style={styles.contact}
        />
      )}
    </ScrollView>
  );
}

/**
 * In a row the label takes 32% of the width and the value the rest. Both have a line height of 20,
 * so the label stays level with the first line of a value that wraps or holds several numbers.
 */
const styles = StyleSheet.create({
  page: { flexGrow: 1, paddingBottom: Spacing.xl },
  avatar: { alignItems: 'center', paddingVertical: Spacing.xl },
  title: { marginHorizontal: Spacing.md, marginTop: Spacing.md, marginBottom: Spacing.xs },
  row: { flexDirection: 'row', gap: Spacing.sm, marginHorizontal: Spacing.md, paddingVertical: Spacing.xls },
  label: { width: '32%', lineHeight: normalize(20) },
  value: { flex: 1, lineHeight: normalize(20) },
  divider: { marginTop: Spacing.md },
  photos: { flexDirection: 'row', alignItems: 'flex-start', gap: Spacing.sm, marginHorizontal: Spacing.md },
  // One photo alone is no wider than one of two.
  photo: { width: '48%' },
  products: { gap: Spacing.xs, paddingHorizontal: Spacing.md },
  product: { width: normalize(110), height: normalize(110), borderRadius: normalize(8) },
  contact: { alignSelf: 'center', marginTop: Spacing.xl },
});
