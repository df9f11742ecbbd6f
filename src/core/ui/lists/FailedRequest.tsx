import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { EmptyScreen, getIcon } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';

/** In place of what couldn't be fetched. */
export function FailedRequest({ message, onRetry }: { message?: string; onRetry?: () => void }) {
  const { t } = useTranslation();
  const retry = onRetry && <MyPrimaryTextButton title={t('title_app_refresh')} onPress={onRetry} />;
  // The type is the one that says nothing more below the message.
  return (
    <EmptyScreen
      icon={getIcon()}
      type={EmptyScreenType.NOT_PERMISSION}
      title={message || t('error_view_file_error')}
      customComponent={() => retry}
    />
  );
}
