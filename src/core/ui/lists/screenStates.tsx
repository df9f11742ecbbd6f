/*
 * Provides the loading and error views and a hook that chooses between them and the content. A
 * screen calls the hook's setters as its fetch proceeds, then passes `screenState` and its content
 * to `renderByState`. The refresh callback given to the hook reaches the error view only while
 * refreshing is enabled, and there serves both the pull gesture and the retry.
 */
import { useState } from 'react';
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { globalStyles } from '../globalStyles';
import { MyContainerCenter } from '../layout/containers';
import { Spinner } from '../modals/Spinner';
import { Spacing } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { FailedRequest } from './FailedRequest';
import { Refresher } from './Refresher';

export const ScreenStateType = { LOADING: 'LOADING', CONTENT: 'CONTENT', ERROR: 'ERROR' } as const;

export interface ScreenState {
  type: (typeof ScreenStateType)[keyof typeof ScreenStateType];
  /** The error text, for `ERROR`. */
  message?: string;
}

export const HomeLoading = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <MyContainerCenter style={style}>
    <Spinner />
  </MyContainerCenter>
);

export const HomeLoadingAbsolute = () => (
  <HomeLoading style={[globalStyles.absoluteFill, { backgroundColor: 'rgba(0,0,0,.1)' }]} />
);

/** The row under a list while its next page loads. */
export function FooterLoading({ isLoading }: { isLoading: boolean }) {
  const { color } = useTheme();
  if (!isLoading) return null;
  return (
    <View style={{ ...globalStyles.center, padding: Spacing.xsm, backgroundColor: color.background.primary }}>
      <Spinner size="small" />
    </View>
  );
}

interface ErrorViewProps {
  message?: string;
  isRefreshing?: boolean;
  /** Absent while refreshing is off. */
  onRefresh?: () => void;
}

/** Stands where a list or grid couldn't be fetched. It scrolls where it finds too little room. */
export function ErrorView({ message, isRefreshing = false, onRefresh }: ErrorViewProps) {
  // Without `onRefresh` there is no refresh control, and `FailedRequest` gets no retry handler.
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={globalStyles.flexGrow}
      refreshControl={onRefresh && <Refresher refreshing={isRefreshing} onRefresh={onRefresh} />}
    >
      <FailedRequest message={message} onRetry={onRefresh} />
    </ScrollView>
  );
}

/** The loading, content and error states of a screen or list. The error state offers a retry. */
export function useMultipleStateHook(onRefresh?: () => void, initialState?: ScreenState) {
  // `initialState` counts on the first render only; a later value is ignored.
  const [screenState, setScreenState] = useState<ScreenState>(initialState ?? { type: ScreenStateType.LOADING });
  const [isRefreshEnabled, setEnableRefresh] = useState(true);
  const [isRefreshing, setIsRefreshing] = useState(false);

  return {
    screenState,
    setLoadingState: () => setScreenState({ type: ScreenStateType.LOADING }),
    setErrorState: (message?: string) => setScreenState({ type: ScreenStateType.ERROR, message }),
    // Returning the same state object when the content is already shown lets React skip the
    // update, so this may be called after every fetch.
    setContentState: () =>
      setScreenState(state => (state.type === ScreenStateType.CONTENT ? state : { type: ScreenStateType.CONTENT })),
    setEnableRefresh,
    // While refreshing is disabled, a request to show the spinner is stored as false, and enabling
    // it later doesn't bring the spinner back. Passing false hides it in either case.
    setRefreshingStateView: (isShown: boolean) => setIsRefreshing(isShown && isRefreshEnabled),
    // The state is a parameter, so the caller may pass another one than `screenState`. An
    // undefined state renders nothing, and whatever is neither loading nor an error renders the
    // content.
    renderByState(state: ScreenState | undefined, content: ReactNode): ReactNode {
      if (!state) return null;
      if (state.type === ScreenStateType.LOADING) return <HomeLoading />;
      if (state.type !== ScreenStateType.ERROR) return content;
      const refresh = isRefreshEnabled ? onRefresh : undefined;
      return <ErrorView message={state.message} isRefreshing={isRefreshing} onRefresh={refresh} />;
    },
  };
}
