/*
 * Offers a call and a text message as two buttons side by side. The number is handed on as it
 * came, even if it is null or undefined, so the case without one is left to `makeCall` and
 * `writeTextMessage`.
 */
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import Phone from 'lucide-react-native/icons/phone';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '@/core/ui/buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '@/core/ui/buttons/MyTwoButtonAtBottom';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { makeCall } from '@/core/utils/actions/links';
import { writeTextMessage } from '@/core/utils/actions/textMessage';

/** Reaches the person by telephone. Without a number, both buttons say so. */
export function ContactBar({ phone }: { phone?: string | null }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // One handler serves both buttons: true for `isLeft` places the call, false opens the message.
  // `void` drops the result, so nothing here waits for either.
  return (
    <MyTwoButtonAtBottom
      type={TwoButtonAtBottomType.CENTER}
      btnLeft={t('btn_member_profile_phone_call')}
      iconLeft={<Phone size={normalize(18)} color={color.interface[80]} />}
      btnRight={t('btn_member_profile_send_message')}
      iconRight={<MessageSquareText size={normalize(18)} color={color.primaryContrast} />}
      onPress={isLeft => void (isLeft ? makeCall(phone) : writeTextMessage(phone))}
    />
  );
}
