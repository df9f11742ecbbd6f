import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { HomeLoading } from '@/core/ui/lists/screenStates';

/** In place of a post or vote that isn't there yet: a spinner, or after a failed fetch a way to try again. */
export function NotLoaded({ hasFailed, onRetry }: { hasFailed: boolean; onRetry: () => unknown }) {
  const { t } = useTranslation();
  if (!hasFailed) return <HomeLoading />;
  const retry = <MyPrimaryTextButton title={t('title_app_refresh')} onPress={() => void onRetry()} />;
  return <EmptyScreen title={t('error_view_file_error')} customComponent={() => retry} />;
}
