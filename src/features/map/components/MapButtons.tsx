import Search from 'lucide-react-native/icons/search';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyIconButton } from '@/core/ui/buttons/smallButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { HeartBeatButton } from './HeartBeatButton';

interface MapButtonsProps {
  onSearch: () => void;
  /** What the create button creates. */
  createLabel: string;
  onCreate: () => void;
}

/** The search and the create button at the top right of a map page. */
export function MapButtons({ onSearch, createLabel, onCreate }: MapButtonsProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View pointerEvents="box-none" style={styles.buttons}>
      <MyIconButton
        aria-label={t('title_app_search')}
        icon={<Search size={normalize(20)} color={color.text[80]} />}
        onPress={onSearch}
        style={[styles.search, { backgroundColor: color.background.primary }]}
      />
      <HeartBeatButton aria-label={createLabel} onPress={onCreate} />
    </View>
  );
}

const SIZE = normalize(40);

const styles = StyleSheet.create({
  // The guide puts its light exactly over the create button.
  buttons: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: Spacing.xs,
    height: SIZE,
    marginEnd: normalize(14),
  },
  search: { ...globalStyles.center, ...globalStyles.shadow, width: SIZE, height: SIZE, borderRadius: SIZE / 2 },
});
