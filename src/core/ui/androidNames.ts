import type { AccessibilityProps, AccessibilityRole, Role, TextProps } from 'react-native';

type BrowserProps = AccessibilityProps & { 'aria-pressed'?: boolean; 'aria-current'?: string | boolean };

/** The roles that a touchable can have. Android has no word for a group. */
const ROLES: Partial<Record<Role, AccessibilityRole>> = {
  alert: 'alert',
  button: 'button',
  checkbox: 'checkbox',
  group: 'none',
  heading: 'header',
  img: 'image',
  link: 'link',
  listitem: 'none',
  menuitem: 'menuitem',
  none: 'none',
  radio: 'radio',
  slider: 'adjustable',
  switch: 'switch',
  tab: 'tab',
};

/** React Native's touchables ignore a `role`, and know neither pressed buttons nor the current one of several. */
export function forTouchable<Props extends AccessibilityProps>(props: Props): Props {
  const { role, 'aria-pressed': isPressed, 'aria-current': current }: BrowserProps = props;
  const ownRole = props.accessibilityRole ?? (role && ROLES[role]);
  return {
    ...props,
    role: undefined,
    accessibilityRole: isPressed === undefined ? ownRole : 'togglebutton',
    'aria-checked': isPressed ?? props['aria-checked'],
    'aria-selected': current === undefined ? props['aria-selected'] : Boolean(current),
  };
}

const ANNOUNCED: Partial<Record<Role, 'assertive' | 'polite'>> = { alert: 'assertive', status: 'polite' };

/** React Native's texts ignore `aria-live`, and Android announces no role by itself. */
export function forText({ role, 'aria-live': live = role && ANNOUNCED[role] }: TextProps): TextProps | undefined {
  return live && { accessibilityLiveRegion: live === 'off' ? 'none' : live };
}
