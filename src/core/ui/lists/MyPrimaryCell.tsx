import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { MyTouchableOpacity } from '../buttons/touchables';
import { globalStyles } from '../globalStyles';
import { MyAvatar } from '../images/MyAvatar';
import { normalize, Spacing } from '../sizes';
import { MyDateText, MyTextMediumSm } from '../text/textVariants';

interface MyPrimaryCellProps<Data> {
  /** A picture's path. */
  avatar?: string | null;
  title?: string;
  /** Between the title and the description. */
  descriptionComponent?: ReactNode;
  description?: string;
  leftComponent?: ReactNode;
  rightComponent?: ReactNode;
  /** Handed to `onItemPress`. */
  data?: Data;
  onItemPress?: (data?: Data) => void;
  onPressAvatar?: () => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  avatarStyle?: StyleProp<ViewStyle>;
  descriptionStyle?: StyleProp<TextStyle>;
}

/** A list's row with a picture, a title and what belongs to it. */
export function MyPrimaryCell<Data>(props: MyPrimaryCellProps<Data>) {
  const { title, description, disabled, onItemPress, onPressAvatar } = props;
  const picture = <MyAvatar source={getPhotoUrl(props.avatar)} size={normalize(40)} style={props.avatarStyle} />;
  const content = (
    <>
      {props.leftComponent}
      {onPressAvatar ? (
        <MyTouchableOpacity aria-label={title} disabled={disabled} onPress={onPressAvatar}>
          {picture}
        </MyTouchableOpacity>
      ) : (
        picture
      )}
      <View style={globalStyles.fill}>
        <MyTextMediumSm autolink={false} numberOfLines={1} style={props.titleStyle}>
          {title}
        </MyTextMediumSm>
        {props.descriptionComponent}
        {description ? <MyDateText style={props.descriptionStyle}>{description}</MyDateText> : null}
      </View>
      {props.rightComponent}
    </>
  );
  const style = [styles.cell, props.style];
  if (!onItemPress) return <View style={style}>{content}</View>;
  return (
    <MyTouchableOpacity disabled={disabled} style={style} onPress={() => onItemPress(props.data)}>
      {content}
    </MyTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  cell: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
  },
});
