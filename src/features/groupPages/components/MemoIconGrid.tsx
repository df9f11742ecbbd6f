import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { MySvgUri } from '@/core/ui/images/MySvgUri';
import { FailedRequest } from '@/core/ui/lists/FailedRequest';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { useMemoAvatarList } from '../hooks/useMemoAvatarList';

const ICON = normalize(44);

interface MemoIconGridProps {
  /** The path of the chosen icon. */
  selected: string;
  onSelect: (icon: string) => void;
}

/** The icons that the server offers for memos and for categories of posts. */
export function MemoIconGrid({ selected, onSelect }: MemoIconGridProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { memoAvatars, hasFailed, refresh } = useMemoAvatarList();
  const chosen = { borderWidth: 2, borderColor: color.primary };
  if (hasFailed && memoAvatars.length === 0) return <FailedRequest onRetry={() => void refresh()} />;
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
            <MySvgUri uri={getPhotoUrl(icon)} width={ICON} height={ICON} />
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
    ...globalStyles.center,
    aspectRatio: 1,
    gap: Spacing.xxs,
    borderWidth: 1,
    borderRadius: RadiusSizes.md,
  },
});
