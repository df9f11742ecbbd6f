import type { ViewProps } from 'react-native';

/** A touchable would be the first thing in its dialog that can take the focus, and Enter would then close the dialog. */
export const tapOnGround = (onTap: () => void) => ({ onClick: () => onTap() }) as ViewProps;
