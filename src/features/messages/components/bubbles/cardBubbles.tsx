import Download from 'lucide-react-native/icons/download';
import MapPin from 'lucide-react-native/icons/map-pin';
import Phone from 'lucide-react-native/icons/phone';
import { useRef, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { tryDecode } from '@/core/network/shapes';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { MySvgUri } from '@/core/ui/images/MySvgUri';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getTimestampNow } from '@/core/utils/dates';
import { showError } from '@/core/utils/feedback';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';
import { formatPhone } from '@/core/utils/phone';
import { ChatIcon } from '@/features/chat/components/ChatIcon';
import { downloadFromViewShot } from '@/features/qr/data/viewShot';
import { Address, BankAccount, BusinessCard } from '../../functions/contentShapes';
import { BubblePressable } from '../BubblePressable';
import { BusinessCardBaseInfoItem } from '../BusinessCardBaseInfoItem';
import { CardInfoRow } from '../CardInfoRow';
import type { RowProps } from '../rowProps';

const AVATAR = normalize(62);
const BANK_ICON = normalize(64);

interface SavableCardProps extends Pick<RowProps, 'message'> {
  picture: ReactNode;
  name: string | null | undefined;
  onPress?: () => void;
  children: ReactNode;
}

/** A white card. The button in its corner saves it as a picture, and is no part of that picture. */
function SavableCard({ message, picture, name, onPress, children }: SavableCardProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const frame = useRef<View>(null);

  async function save() {
    const title = `${name ?? ''}-${getTimestampNow()}`;
    const failure = t('error_business_card_save');
    const isTaken = await downloadFromViewShot(frame.current, title, t('msg_business_card_save_success'), failure);
    if (!isTaken) showError(failure);
  }

  const card = (
    <View ref={frame} collapsable={false} style={styles.card}>
      {picture}
      <View style={globalStyles.fill}>
        <MyTextBold autolink={false} numberOfLines={1} style={styles.name}>
          {name}
        </MyTextBold>
        {children}
      </View>
    </View>
  );
  return (
    <View style={styles.place}>
      {onPress ? (
        <BubblePressable message={message} role="link" onPress={onPress}>
          {card}
        </BubblePressable>
      ) : (
        card
      )}
      <MyTouchableOpacity
        aria-label={t('label_app_download')}
        hitSlop={hitSlop}
        onPress={() => setTimeout(() => void save())}
        style={styles.save}
      >
        <Download size={normalize(20)} color={color.text[80]} strokeWidth={1.75} />
      </MyTouchableOpacity>
    </View>
  );
}

function CardAvatar({ source, icon }: { source?: string; icon: 'businessCard' | 'address' }) {
  const { color } = useTheme();
  return (
    <MyAvatar
      source={source}
      size={AVATAR}
      fillColor={color.primary}
      defaultAvatarSize={normalize(40)}
      defaultAvatar={
        <View>
          <ChatIcon name={icon} size={normalize(40)} color={color.primaryContrast} />
        </View>
      }
    />
  );
}

/** Whoever sends their card means it to be used, so nothing on it is masked. */
export function MessageBusinessCard({ message }: RowProps) {
  const card = tryDecode(BusinessCard, message.content.data);
  const open = () => {
    if (card?.id) push(ScreenConstant.BUSINESS_CARD_DETAIL_SCREEN, { id: card.id, isNeedMask: false });
  };
  return (
    <SavableCard
      message={message}
      picture={<CardAvatar source={getThumbnailUrl(card?.avatar)} icon="businessCard" />}
      name={card?.company_name}
      onPress={open}
    >
      <BusinessCardBaseInfoItem item={card} isNeedMask={false} />
    </SavableCard>
  );
}

export function MessageAddress({ message }: RowProps) {
  const address = tryDecode(Address, message.content.data);
  return (
    <SavableCard message={message} picture={<CardAvatar icon="address" />} name={address?.full_name}>
      <CardInfoRow icon={Phone} text={formatPhone(address?.phone_number)} />
      <CardInfoRow icon={MapPin} text={address?.display_address} />
    </SavableCard>
  );
}

export function MessageBankAccount({ message }: RowProps) {
  const account = tryDecode(BankAccount, message.content.data);
  const icon = getImageUrl(account?.bank?.icon);
  return (
    <SavableCard
      message={message}
      // The key keeps a recycled row from showing another bank's icon while its own loads.
      picture={
        <View aria-hidden style={styles.bankIcon}>
          {!!icon && <MySvgUri key={icon} uri={icon} width={BANK_ICON} height={BANK_ICON} />}
        </View>
      }
      name={account?.account_holder}
    >
      <CardInfoRow autolink={false} text={account?.bank?.name} />
      <CardInfoRow autolink={false} text={account?.bank_account_number} />
    </SavableCard>
  );
}

const styles = StyleSheet.create({
  place: { marginHorizontal: Spacing.sm, marginVertical: Spacing.xls },
  card: {
    flexDirection: 'row',
    gap: Spacing.sm,
    padding: Spacing.sm,
    borderRadius: RadiusSizes.xs,
    backgroundColor: 'white',
  },
  name: { marginRight: normalize(30) },
  bankIcon: { width: BANK_ICON, height: BANK_ICON },
  save: {
    ...globalStyles.center,
    position: 'absolute',
    top: Spacing.xls,
    right: Spacing.xls,
    width: normalize(32),
    height: normalize(32),
  },
});
