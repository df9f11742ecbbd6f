/*
 * Builds ready-made variants of the filled button: one with bar padding and a top line, one for
 * saving, one for adding, one for downloading, and a bar made from a list. Each variant fills in
 * an icon, title or colours and leaves the drawing to MyPrimaryButton. The add and download
 * buttons take their palette from the given business, the others from the app theme or a theme
 * passed in. Caller props generally win, but each variant decides how.
 */
import Download from 'lucide-react-native/icons/download';
import Plus from 'lucide-react-native/icons/plus';
import Save from 'lucide-react-native/icons/save';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { FontSizes, normalize, Spacing } from '../sizes';
import type { Palette, Theme } from '../theme/theme';
import { useTheme } from '../theme/ThemeProvider';
import { useCustomTheme } from '../theme/useCustomTheme';
import { ButtonBar } from './ButtonBar';
import { MyPrimaryButton, type MyPrimaryButtonProps } from './MyPrimaryButton';

const ICON_SIZE = normalize(20);
/**
 * One shared array keeps the default the same object on every render.
 */
const NO_BUTTONS: never[] = [];

/**
 * Takes the button's props so that the icon turns grey together with the button. It looks only at
 * `disable`, so a custom `titleColor` doesn't change the icon.
 */
const iconColor = (color: Palette, { disable }: MyPrimaryButtonProps) =>
  disable ? color.text[60] : color.primaryContrast;

interface PrimaryBottomButtonProps extends MyPrimaryButtonProps {
  isHideDivider?: boolean;
}

/**
 * The padding and the top line are put on the button itself, not on a view around it, so they are
 * part of the area that can be pressed.
 */
export function MyPrimaryBottomButton({ isHideDivider, ...props }: PrimaryBottomButtonProps) {
  const { color } = useTheme();
  const bar = {
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
    borderColor: color.line,
    borderTopWidth: isHideDivider ? 0 : normalize(1),
  };
  return <MyPrimaryButton {...props} style={[bar, props.style]} />;
}

/**
 * An empty title also falls back to the translated one because of `||`. The icon uses `??`, so
 * null or undefined brings the save icon, while false leaves the button without one.
 */
export function MySaveBottomButton(props: PrimaryBottomButtonProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <MyPrimaryBottomButton
      {...props}
      title={props.title || t('btn_app_save')}
      icon={props.icon ?? <Save size={ICON_SIZE} color={iconColor(color, props)} />}
    />
  );
}

interface BusinessButtonProps extends MyPrimaryButtonProps {
  businessId?: string | number;
}

/**
 * The spread comes last, so callers can replace the icon and both colours. A prop passed
 * explicitly as undefined replaces the default too.
 */
export function MyAddButton({ businessId, ...props }: BusinessButtonProps) {
  const { color } = useCustomTheme(businessId);
  return (
    <MyPrimaryButton
      icon={<Plus size={ICON_SIZE} color={iconColor(color, props)} />}
      color={color.primary}
      titleColor={color.primaryContrast}
      {...props}
    />
  );
}

/**
 * Works like MyAddButton, but the default icon is in `iconRight`, so a caller's `icon` is added to
 * it and doesn't replace it.
 */
export function MyDownloadFromButton({ businessId, ...props }: BusinessButtonProps) {
  const { color } = useCustomTheme(businessId);
  return (
    <MyPrimaryButton
      iconRight={<Download size={ICON_SIZE} color={iconColor(color, props)} />}
      color={color.primary}
      titleColor={color.primaryContrast}
      {...props}
    />
  );
}

interface BottomButtonsProps {
  /**
   * `isPrimary` only picks the default colours. A `color` or `titleColor` in the same entry
   * overrides them.
   */
  buttons?: (MyPrimaryButtonProps & { isPrimary?: boolean })[];
  showTopLine?: boolean;
  theme?: Theme;
  style?: StyleProp<ViewStyle>;
}

/** A bar of any number of buttons. */
export function MyBottomButtons({ buttons = NO_BUTTONS, showTopLine, theme, style }: BottomButtonsProps) {
  // Read even when `theme` is given, because hooks must run on every render.
  const appTheme = useTheme();
  const { color } = theme ?? appTheme;
  // Three or more buttons get the small font so that their titles fit; one or two keep the medium
  // size. A button's own `styleTitle` still wins.
  const fontSize = buttons.length > 2 ? FontSizes.sm : FontSizes.md;
  return (
    <ButtonBar showTopLine={showTopLine} style={style}>
      {buttons.map(({ isPrimary, ...button }, index) => (
        <MyPrimaryButton
          key={button.title ?? index}
          theme={theme}
          color={isPrimary ? color.primary : 'white'}
          titleColor={isPrimary ? color.primaryContrast : color.text[80]}
          {...button}
          style={[{ flex: 1 }, button.style]}
          styleTitle={[{ fontSize }, button.styleTitle]}
        />
      ))}
    </ButtonBar>
  );
}
