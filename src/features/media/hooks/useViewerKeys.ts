import type { Ref } from 'react';
import type { View } from 'react-native';

/** Android closes a screen with its back button. */
export const useViewerKeys: (isOn?: boolean) => Ref<View> | undefined = () => undefined;
