/** Styled pieces that the post editor shares with other forms. They have no behaviour. */
import { StyleSheet, View } from 'react-native';
import type { TextStyle, TouchableOpacityProps, ViewProps, ViewStyle } from 'react-native';
import { MyTouchableOpacity } from '../buttons/touchables';
import { globalStyles } from '../globalStyles';
import { MyLabel, type RequiredTextProps } from '../inputs/MyRequiredText';
import { styled } from '../layout/styled';
import { FontSizes, InputHeight, LineSizes, normalize, RadiusSizes, Spacing } from '../sizes';
import { MyText, type MyTextProps } from '../text/MyText';
import type { Theme } from '../theme/theme';

/**
 * A fixed style, or a function of the theme. The function form is used below wherever a colour
 * comes from the theme; a look without theme colours is a plain object.
 */
type Look<Style> = Style | ((theme: Theme) => Style);

/**
 * Ties the props and the style type to one base component, so that an export below needs to give
 * only its look. The same goes for `button` and `caption`.
 */
const box = (look: Look<ViewStyle>) => styled<ViewProps, ViewStyle>(View, look);
const button = (look: Look<ViewStyle>) => styled<TouchableOpacityProps, ViewStyle>(MyTouchableOpacity, look);
const caption = (look: Look<TextStyle>) => styled<MyTextProps, TextStyle>(MyText, look);

/**
 * Returns a plain style, so it can be a whole look, as in `TitleMaxFileUpload`, or be spread into
 * one.
 */
const grey = ({ color }: Theme): TextStyle => ({ fontSize: FontSizes.xs, color: color.text[60] });
/**
 * Spread this first in a look: keys that come after it win.
 */
const outlined = ({ color }: Theme): ViewStyle => ({
  borderWidth: LineSizes.xs,
  borderColor: color.interface[30],
  borderRadius: RadiusSizes.md,
});

// --- Pages and sections ---

export const Container = box(({ color }) => ({ flex: 1, backgroundColor: color.background.primary }));
export const Root = box(({ color }) => ({ flex: 1, backgroundColor: color.primary }));
export const EmptyTransPrentView = box({ ...globalStyles.absoluteFill, backgroundColor: 'transparent' });
export const MyViewInfoWrapper = box({ marginHorizontal: Spacing.md });

/**
 * The line is the filled view itself, not a border. It has a margin only above, so what follows
 * brings its own distance.
 */
export const Divider = box(({ color }) => ({
  height: LineSizes.xs,
  marginTop: Spacing.sm,
  backgroundColor: color.text[20],
}));

/**
 * Built on `MyLabel` rather than with `caption`, so it takes the label's props as well.
 */
export const TitleInfo = styled<RequiredTextProps, TextStyle>(MyLabel, {
  marginHorizontal: Spacing.md,
  marginTop: Spacing.smd,
});

export const CheckBoxContainer = box({ marginHorizontal: Spacing.md, marginTop: Spacing.smd });
export const CheckBoxNote = caption(theme => ({ ...grey(theme), marginTop: Spacing.xxs }));

// --- A map preview ---

export const MyViewMapWrapper = button({ marginHorizontal: Spacing.md });
export const MyTextAddress = caption({ fontSize: FontSizes.xs, textAlign: 'center' });

/**
 * Lies over the bottom edge of its parent instead of taking up room there. Siblings rendered after
 * it would cover it. The padding counts within the 80% width.
 */
export const ViewTextAddress = box(({ color }) => ({
  position: 'absolute',
  bottom: Spacing.xs,
  alignSelf: 'center',
  width: '80%',
  paddingHorizontal: Spacing.sm,
  paddingVertical: Spacing.xxs,
  borderRadius: normalize(16),
  backgroundColor: color.background.primary,
}));

// --- Pictures and files ---

export const RemoveImageView = button({ position: 'absolute', top: Spacing.xxs, end: Spacing.xxs });
/**
 * React Native doesn't shrink items by default, so without `flexShrink` a long title would push
 * its neighbours out of a row.
 */
export const ViewTitleFileAttach = styled<RequiredTextProps, TextStyle>(MyLabel, { flexShrink: 1, marginBottom: 0 });
export const TitleMaxFileUpload = caption(grey);

export const ViewFileAttach = button(theme => ({
  ...outlined(theme),
  flexDirection: 'row',
  alignItems: 'center',
  gap: Spacing.xs,
  padding: Spacing.xs,
}));
export const ViewImageFileAttach = box({ ...globalStyles.center, width: normalize(36), height: normalize(36) });
/**
 * Takes the spare width of a row and gives way when a name is long, so that neighbours of a fixed
 * width keep their size.
 */
export const ViewTitleFileName = box({ flexGrow: 1, flexShrink: 1 });
export const TitleFileName = caption({ fontSize: FontSizes.xs });
/**
 * The size has to follow the spread, or the `xs` of `grey` would replace it.
 */
export const TitleFileSize = caption(theme => ({ ...grey(theme), fontSize: FontSizes.xxs }));
export const ViewRemoveFile = button({ ...globalStyles.center, width: normalize(30), height: normalize(30) });

export const ViewUploadFileWrapper = button(theme => ({
  ...outlined(theme),
  ...globalStyles.center,
  flexDirection: 'row',
  gap: Spacing.xs,
  height: normalize(50),
}));
/**
 * Has a minimum height, unlike `ViewUploadFileWrapper`, so it grows when its content wraps onto
 * more lines. The dashes need the border width from `outlined`.
 */
export const ViewBrowFile = button(theme => ({
  ...outlined(theme),
  ...globalStyles.center,
  borderStyle: 'dashed',
  minHeight: normalize(90),
}));
export const TitleBrowFile = caption(theme => ({ ...grey(theme), marginTop: Spacing.xxs, textAlign: 'center' }));

/**
 * These are made once, when the module loads, so nothing that depends on the theme can go here.
 * `overflow: 'hidden'` on `map` clips its content to the rounded corners.
 */
export const styles = StyleSheet.create({
  map: { height: normalize(120), borderRadius: RadiusSizes.md, overflow: 'hidden' },
  registrationPicture: { width: normalize(44), height: normalize(44), borderRadius: RadiusSizes.xs },
  headerContainer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  bannerContainer: { width: '100%', overflow: 'hidden' },
  input: { height: InputHeight },
  filePicture: { width: normalize(120), height: normalize(120), borderRadius: RadiusSizes.md },
});
