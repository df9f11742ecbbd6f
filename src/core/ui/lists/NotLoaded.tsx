import { FailedRequest } from './FailedRequest';
import { HomeLoading } from './screenStates';

/** In place of what isn't there yet: a spinner, or after a failed fetch a way to try again. */
export const NotLoaded = ({ hasFailed, onRetry }: { hasFailed: boolean; onRetry: () => unknown }) =>
  hasFailed ? <FailedRequest onRetry={() => void onRetry()} /> : <HomeLoading />;
