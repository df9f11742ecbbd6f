/*
 * Shows the category of a business either as a text chip or as a small picture. Both components
 * look the category up through one hook, which matches the given area ids against the categories
 * in the store. An `areaName` from the caller wins over the result, and with neither of them
 * nothing is rendered.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useAppSelector } from '@/core/store/store';
import { ErrorImageDefault } from '@/core/ui/images/ErrorImageDefault';
import { MyImage } from '@/core/ui/images/MyImage';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getTovikPhotoUrl } from '@/core/utils/files/mediaUrls';
import { findArea } from '@/features/shops/business/functions/categories';

interface AreaProps {
  /** A product. */
  item?: { business?: { business_areas?: readonly string[] | null } | null };
  business_areas?: readonly string[] | null;
  /** The category that is shown if it is known. Otherwise it is the first known one. */
  defaultArea?: string;
}

/**
 * The areas of `item` come before `business_areas`. The fallback applies to null and undefined, so
 * an empty list on the item's business is used as it is.
 */
const useArea = ({ item, business_areas, defaultArea }: AreaProps) =>
  useAppSelector(state =>
    findArea(state.business.businessCategories, item?.business?.business_areas ?? business_areas, defaultArea),
  );

interface CategoryProps extends AreaProps {
  /** In place of the category's name. */
  areaName?: string;
  style?: StyleProp<ViewStyle>;
  styleCategoryName?: StyleProp<TextStyle>;
  styleCategoryWrapper?: StyleProp<ViewStyle>;
}

/** A business's category as a chip. */
export function MyCategory({ areaName, ...props }: CategoryProps) {
  const { color } = useTheme();
  // The lookup runs even when `areaName` is given, because a hook may not be called conditionally.
  const name = useArea(props)?.name;
  // An empty `areaName` still replaces the category's name, and the check below then hides the
  // chip.
  const shown = areaName ?? name;
  if (!shown) return null;
  return (
    <View style={[styles.row, props.style]}>
      <View style={[styles.chip, { borderColor: color.accents.secondaryLight }, props.styleCategoryWrapper]}>
        <MyTextXs autolink={false} numberOfLines={1} style={[{ color: color.secondary }, props.styleCategoryName]}>
          {shown}
        </MyTextXs>
      </View>
    </View>
  );
}

interface CategoryIconProps extends AreaProps {
  /** In place of the category's picture. */
  areaName?: string;
  /**
   * Placed before the picture. It disappears together with it when there is no picture to show.
   */
  leftComponent?: ReactNode;
}

/** The sign of a business's category. */
export function MyCategoryIcon({ areaName, leftComponent, ...props }: CategoryIconProps) {
  const icon = useArea(props)?.avatar_active;
  // Here `areaName` stands for a picture, not a label: it goes through `getTovikPhotoUrl` just as
  // `avatar_active` does.
  const shown = areaName ?? icon;
  if (!shown) return null;
  return (
    <View style={styles.row}>
      {leftComponent}
      <MyImage
        source={getTovikPhotoUrl(shown)}
        containerStyle={styles.icon}
        childrenError={<ErrorImageDefault style={styles.icon} />}
      />
    </View>
  );
}

/**
 * `flexShrink` lets a chip with a long name give way, so that its single line is cut instead of
 * overflowing the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  chip: { flexShrink: 1, borderWidth: 1, borderRadius: normalize(3), paddingHorizontal: Spacing.xxs },
  icon: { width: normalize(16), height: normalize(16) },
});
