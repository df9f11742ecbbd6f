import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { normalize, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { myEmitter } from '@/core/utils/emitter';
import { FOCUS_TAB } from '../constants/searchEvents';
import type { SEARCH_TAB } from '../constants/searchTab';

/** How many results of a kind are shown before this link. */
export const PREVIEW_COUNT = 3;

/** Opens the page with all results of a kind, under the first ones. */
export function ViewMoreLink({ tabId }: { tabId: SEARCH_TAB }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyPrimaryTextButton
      title={t('btn_app_view_more')}
      iconRight={<ChevronRight size={normalize(16)} color={color.secondary} />}
      style={styles.link}
      onPress={() => myEmitter.emit(FOCUS_TAB, { tabId })}
    />
  );
}

const styles = StyleSheet.create({ link: { alignSelf: 'center', minHeight: normalize(40), padding: Spacing.xs } });
