import Plus from 'lucide-react-native/icons/plus';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

export function AddOptionButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyPrimaryTextButton
      title={t('btn_create_vote_add_option')}
      icon={<Plus size={normalize(18)} color={color.secondary} />}
      style={{ alignSelf: 'flex-start', marginVertical: Spacing.xxs }}
      onPress={() => onPress()}
    />
  );
}
