import IdCard from 'lucide-react-native/icons/id-card';
import Megaphone from 'lucide-react-native/icons/megaphone';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { CardOnMap } from '@/core/network/answers/nearby';
import { isMe } from '@/core/storage/signInKeys';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMedium, MyTextMediumXxs, MyTextXsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { openChatCsBusiness } from '@/features/businessCards/data/openChatCsBusiness';
import { getIndustryDataType } from '@/features/businessCards/functions/getIndustryDataType';
import { RoundButton } from '@/features/friends/components/RoundButton';
import { NearbyRow } from './NearbyRow';

interface NearbyCardProps {
  item: CardOnMap;
  /** Opens the card's page if absent. */
  onPressed?: (item: CardOnMap) => void;
}

/** A business card with an address near the middle of the map. */
export function BusinessCardNearByItem({ item, onPressed }: NearbyCardProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const card = item.business_card;
  const industry = getIndustryDataType(card?.company_industry, t);
  const openCard = () => push(ScreenConstant.BUSINESS_CARD_DETAIL_SCREEN, { id: item.business_card_id });
  return (
    <NearbyRow
      label={card?.company_name ?? ''}
      onPress={() => (onPressed ? onPressed(item) : openCard())}
      picture={{
        source: getThumbnailUrl(card?.avatar),
        defaultAvatar: <IdCard size={normalize(20)} color={color.primaryContrast} />,
        defaultAvatarSize: normalize(20),
      }}
      texts={
        <>
          <View pointerEvents="none" style={styles.line}>
            <MyTextMedium autolink={false} numberOfLines={1} style={styles.name}>
              {card?.company_name}
            </MyTextMedium>
            {industry && (
              <MyTextMediumXxs
                autolink={false}
                numberOfLines={1}
                style={[styles.industry, { color: color.primary, backgroundColor: color.primaryLight }]}
              >
                {industry.name}
              </MyTextMediumXxs>
            )}
          </View>
          {!!card?.company_introduction && (
            <View pointerEvents="none" style={styles.line}>
              <Megaphone size={normalize(14)} color={color.text[60]} />
              <MyTextXsGray autolink={false} numberOfLines={1} style={styles.name}>
                {card.company_introduction}
              </MyTextXsGray>
            </View>
          )}
        </>
      }
    >
      {!!card?.support_link && !isMe(card.user_id) && (
        <RoundButton
          label={t('btn_business_card_chat_cs_room')}
          background={color.primaryLight}
          icon={<MessageCircle size={normalize(20)} color={color.primary} />}
          onPress={() => void openChatCsBusiness(card.support_link)}
        />
      )}
    </NearbyRow>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xxs },
  name: { flexShrink: 1 },
  industry: {
    flexShrink: 0,
    paddingHorizontal: Spacing.xxs,
    paddingVertical: normalize(1),
    borderRadius: normalize(4),
    overflow: 'hidden',
  },
});
