import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyTextSmGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { rowStyles, sideStyle } from '../rowLayout';
import type { RowProps } from '../rowProps';

/** For a message of an unknown type, or without the content that its type needs. */
export function MessageUnreadable({ isMySide }: Pick<RowProps, 'isMySide'>) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={sideStyle(isMySide)}>
      <View style={[rowStyles.bubble, { backgroundColor: color.interface[20] }]}>
        <MyTextSmGray enableScaleFont>{t('msg_message_unreadable')}</MyTextSmGray>
      </View>
    </View>
  );
}
