import { View } from 'react-native';
import type { TextKey } from '@/core/i18n/tables';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useChatFont } from '../hooks/useChatFont';
import { useRoomTraits } from '../hooks/useRoomTraits';
import { MessageContentDate } from './MessageContentDate';
import { MessageLine } from './MessageLine';
import { rowStyles, sideStyle } from './rowLayout';
import type { RowProps } from './rowProps';

/** Stands in for a message that was recalled, or is hidden from the person. It takes no touches. */
export function WithheldMessage({ message, isMySide, isSchedule, textKey }: RowProps & { textKey: TextKey }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { isMemo = false } = useRoomTraits();
  const font = useChatFont();
  const backgroundColor = message.is_recalled ? color.interface[0] : color.interface[20];
  return (
    <View testID="message" style={rowStyles.frame}>
      <MessageLine message={message} isMySide={isMySide} isWide={isMemo}>
        <View style={sideStyle(isMySide)}>
          <View style={[rowStyles.bubble, { backgroundColor }]}>
            <MyTextSmGray style={font}>{t(textKey)}</MyTextSmGray>
          </View>
        </View>
      </MessageLine>
      <MessageContentDate message={message} isMySide={isMySide} isSchedule={isSchedule} />
    </View>
  );
}
