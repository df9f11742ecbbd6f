import type { AccessibilityProps, TextProps } from 'react-native';

/** A browser understands roles and states as they are. */
export const forTouchable = <Props extends AccessibilityProps>(props: Props) => props;

export const forText: (props: TextProps) => TextProps | undefined = () => undefined;
