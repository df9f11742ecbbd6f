import type { ViewProps } from 'react-native';

/** A touchable would be the dialog's first focusable element, and Enter would then close the dialog. */
export const tapOnGround = (onTap: () => void) => ({ onClick: () => onTap() }) as ViewProps;
