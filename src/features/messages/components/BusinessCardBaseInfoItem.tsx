/* oxlint-disable react/no-array-index-key -- numbers and addresses have no ids, and may repeat */
import Globe from 'lucide-react-native/icons/globe';
import Info from 'lucide-react-native/icons/info';
import Mail from 'lucide-react-native/icons/mail';
import MapPin from 'lucide-react-native/icons/map-pin';
import Phone from 'lucide-react-native/icons/phone';
import { View } from 'react-native';
import { tryDecode } from '@/core/network/shapes';
import { useAppSelector } from '@/core/store/store';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { formatPhone } from '@/core/utils/phone';
import { uidSelector } from '@/features/account/data/authSelectors';
import { maskEmail, maskPhone } from '@/features/friends/functions/maskContact';
import { BusinessCard, readPhoneNumber } from '../functions/contentShapes';
import { CardInfoRow } from './CardInfoRow';

interface BusinessCardBaseInfoItemProps {
  item: object | null | undefined;
  /** Masks the phone numbers and the e-mail address of somebody else's card. */
  isNeedMask?: boolean;
}

/** The contact rows of a business card. */
export function BusinessCardBaseInfoItem({ item, isNeedMask = true }: BusinessCardBaseInfoItemProps) {
  const { color } = useTheme();
  const uid = useAppSelector(uidSelector);
  const card = tryDecode(BusinessCard, item) ?? {};
  const isMasked = isNeedMask && !!card.user_id && card.user_id !== uid;
  const phones = (card.phone_numbers ?? []).map(entry => formatPhone(readPhoneNumber(entry)));
  return (
    <View>
      <CardInfoRow icon={Info} text={card.company_introduction} />
      {phones.map((phone, index) => (
        <CardInfoRow key={index} icon={Phone} text={isMasked ? maskPhone(phone) : phone} />
      ))}
      <CardInfoRow icon={Mail} text={isMasked ? maskEmail(card.email) : card.email} />
      <CardInfoRow icon={Globe} iconColor={color.secondary} text={card.store_link} />
      {card.addresses?.map(({ name, detail_address }, index) => (
        <CardInfoRow key={index} icon={MapPin} text={[detail_address, name].filter(Boolean).join(': ')} />
      ))}
    </View>
  );
}
