import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { useMemoAvatarList } from '../hooks/useMemoAvatarList';

interface MemoIconGridProps {
  /** The path of the chosen icon. */
  selected: string;
  onSelect: (icon: string) => void;
}

export function MemoIconGrid({ selected, onSelect }: MemoIconGridProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { memoAvatars } = useMemoAvatarList();
  const chosen = { borderWidth: 2, borderColor: color.primary };
  return (
    <View role="radiogroup" aria-label={t('title_select_icon_memo')} style={styles.grid}>
      {memoAvatars.map(({ icon, name }) => (
        <View key={icon} style={styles.place}>
          <MyTouchableOpacity
            role="radio"
            aria-checked={icon === selected}
            onPress={() => onSelect(icon)}
            {...spaceKey(() => onSelect(icon))}
            style={[styles.cell, icon === selected ? chosen : { borderColor: color.interface[30] }]}
          >
            <MyImage source={getPhotoUrl(icon)} containerStyle={styles.icon} />
            <MyTextXs autolink={false} numberOfLines={1} ellipsizeMode="clip">
              {name}
            </MyTextXs>
          </MyTouchableOpacity>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: Spacing.sm },
  place: { width: '25%', padding: Spacing.xxs },
  cell: {
    height: normalize(84),
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xxs,
    borderWidth: 1,
    borderRadius: RadiusSizes.md,
  },
  icon: { width: normalize(44), height: normalize(44), borderRadius: RadiusSizes.md, overflow: 'hidden' },
});
