/*
 * Shows the business card of a tapped map item: a header with its industry and buttons, then its
 * main details, then a strip of product pictures. Everything drawn comes from the item that is
 * passed in, and parts without data are left out. Presses lead on to the support chat, the card's
 * own screen or the image viewer; only the close button reports back to the owner, through
 * `onHidden`.
 */
import IdCard from 'lucide-react-native/icons/id-card';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate, push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { CardOnMap } from '@/core/network/answers/nearby';
import { isMe } from '@/core/storage/signInKeys';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { Thumbnail } from '@/core/ui/images/Thumbnail';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { openChatCsBusiness } from '@/features/businessCards/data/openChatCsBusiness';
import { getIndustryDataType } from '@/features/businessCards/functions/getIndustryDataType';
import { BusinessCardBaseInfoItem } from '@/features/messages/components/BusinessCardBaseInfoItem';
import { CardButton, CloseButton, MapCard } from './MapCard';

/**
 * Each thumbnail hands the viewer the whole list with its own index, so a press on the third
 * picture sends all of them and index 2. The url is the React key, which lets a picture keep its
 * view when its place in the list changes.
 */
function ProductPictures({ images }: { images: readonly { url?: string | null }[] }) {
  const { t } = useTranslation();
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
      {images.map(({ url }, index) => (
        <MyTouchableOpacity
          key={url}
          aria-label={t('label_media_preview')}
          onPress={() => navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images, index })}
        >
          <Thumbnail source={getThumbnailUrl(url)} style={styles.product} />
        </MyTouchableOpacity>
      ))}
    </ScrollView>
  );
}

/** A business card that was found at an address. */
export function BusinessCardMapInfo({ item, onHidden }: { item: CardOnMap; onHidden: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // The nested card may be absent, so it is read with `?.` until a check has shown that it is
  // there. The id for the detail screen is taken from the item instead, and so doesn't depend on
  // the card.
  const card = item.business_card;
  const industry = getIndustryDataType(card?.company_industry, t);
  // A missing list becomes an empty one, and for that the strip isn't rendered at all, so it
  // leaves no padding behind.
  const images = card?.product_images ?? [];
  // The chat button needs both a support link and a card that isn't the signed-in person's own, as
  // nobody needs a support chat with themselves. The box around the industry is rendered even
  // without a chip in it: it takes up the free width and so keeps the buttons at the far end of
  // the header.
  return (
    <MapCard>
      <View style={styles.header}>
        <View style={styles.industry}>
          {industry && (
            <MyTextMediumXs style={[styles.chip, { color: color.primary, backgroundColor: color.primaryLight }]}>
              {industry.name}
            </MyTextMediumXs>
          )}
        </View>
        {!!card?.support_link && !isMe(card.user_id) && (
          <CardButton
            label={t('btn_business_card_chat_cs_room')}
            Icon={MessageCircle}
            onPress={() => void openChatCsBusiness(card.support_link)}
          />
        )}
        <CloseButton onPress={onHidden} />
      </View>
      <MyTouchableOpacity
        onPress={() => push(ScreenConstant.BUSINESS_CARD_DETAIL_SCREEN, { id: item.business_card_id })}
        style={styles.card}
      >
        <MyAvatar
          size={normalize(62)}
          source={getThumbnailUrl(card?.avatar)}
          defaultAvatar={<IdCard color="#858585" />}
          defaultAvatarSize={normalize(40)}
        />
        <View style={styles.text}>
          {!!card?.company_name && (
            <MyTextBold autolink={false} numberOfLines={2}>
              {card.company_name}
            </MyTextBold>
          )}
          <BusinessCardBaseInfoItem item={card} />
        </View>
      </MyTouchableOpacity>
      {images.length > 0 && <ProductPictures images={images} />}
    </MapCard>
  );
}

/**
 * The header has no bottom padding because the row below brings its own at the top. In that row
 * `text` takes the width that the avatar leaves, so a long company name wraps to its two lines
 * there in place of running out of the panel.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, padding: Spacing.sm, paddingBottom: 0 },
  industry: { flex: 1, alignItems: 'flex-start' },
  chip: { paddingHorizontal: Spacing.xs, paddingVertical: Spacing.xxxs, borderRadius: RadiusSizes.xs },
  card: { flexDirection: 'row', gap: Spacing.sm, padding: Spacing.sm },
  text: { flex: 1 },
  strip: { gap: Spacing.xs, paddingHorizontal: Spacing.sm, paddingBottom: Spacing.sm },
  product: { width: normalize(110), height: normalize(110), borderRadius: normalize(8) },
});
