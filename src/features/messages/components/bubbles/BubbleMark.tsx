import Clock from 'lucide-react-native/icons/clock';
import { StyleSheet } from 'react-native';
import type { TouchableOpacityProps } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { hitSlop } from '@/core/ui/buttons/hitSlop';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { showOptionsOf } from '../../data/showOptions';
import type { MessageKey } from '../../functions/messageKey';

const SIZE = normalize(26);

/** A small round button beside a bubble. */
export function BubbleMark({ icon: Icon, style, ...props }: TouchableOpacityProps & { icon: typeof Clock }) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity hitSlop={hitSlop} {...props} style={[styles.mark, style]}>
      <Icon size={normalize(15)} color={color.primary} />
    </MyTouchableOpacity>
  );
}

/** Beside a scheduled message. It leads to the options, where the message can be sent now or at another time. */
export function ScheduleMark({ message }: { message: MessageKey }) {
  const { t } = useTranslation();
  return <BubbleMark icon={Clock} aria-label={t('label_message_options')} onPress={() => showOptionsOf(message)} />;
}

const styles = StyleSheet.create({
  mark: { ...globalStyles.center, width: SIZE, height: SIZE, borderRadius: SIZE / 2, backgroundColor: '#FFFFFFB3' },
});
