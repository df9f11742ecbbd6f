import { cloneElement } from 'react';
import type { ReactElement } from 'react';
import { View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { globalStyles } from '../globalStyles';
import { DefaultAvatar } from '../pictures/placeholders';
import { FontSizes, normalize } from '../sizes';
import { MyTextBold } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';
import { MyImage } from './MyImage';
import { isEmptySource, type ImageSource } from './pictureSource';
import { SquircleView } from './SquircleView';

interface PlaceholderProps {
  width?: number;
  height?: number;
  style?: StyleProp<ViewStyle>;
}

interface MyAvatarProps {
  /** The image, or with `isShowCode` the text to show. */
  source?: ImageSource | null;
  size?: number;
  rounded?: boolean;
  borderWidth?: number;
  borderColor?: string;
  fillColor?: string;
  defaultAvatar?: ReactElement<PlaceholderProps>;
  defaultAvatarSize?: number;
  isShowCode?: boolean;
  codeTextStyle?: StyleProp<TextStyle>;
  isFastImage?: boolean;
  onLoadEnd?: () => void;
  style?: StyleProp<ViewStyle>;
  /** Ignored: the shape is always a squircle or a circle. */
  cornerRadius?: number;
  /** The person's name, for an avatar without a name beside it. */
  'aria-label'?: string;
}

const SIZE = normalize(40);
const whole = { width: '100%', height: '100%' } as const;

function AvatarCode({ text, fill, style }: { text: string; fill?: string; style?: StyleProp<TextStyle> }) {
  const { color } = useTheme();
  return (
    <View style={[whole, globalStyles.center, { backgroundColor: fill }]}>
      <MyTextBold autolink={false} style={[{ color: color.text[0], fontSize: FontSizes.md }, style]}>
        {text}
      </MyTextBold>
    </View>
  );
}

function AvatarPlaceholder({ defaultAvatar, size }: Pick<MyAvatarProps, 'defaultAvatar'> & { size: number }) {
  const own = { width: size, height: size };
  return defaultAvatar ? cloneElement(defaultAvatar, { ...own, style: own }) : <DefaultAvatar {...own} />;
}

/** The picture of a person or a business. */
export function MyAvatar(props: MyAvatarProps) {
  const { source, size = SIZE, borderWidth = 1, fillColor = '#E6E6E6', defaultAvatar } = props;
  const placeholder = (
    <AvatarPlaceholder
      defaultAvatar={defaultAvatar}
      size={props.rounded && !defaultAvatar ? size : (props.defaultAvatarSize ?? size - 2 * borderWidth)}
    />
  );
  const draw = () => {
    if (props.isShowCode) {
      const text = typeof source === 'string' ? source : '';
      return <AvatarCode text={text} fill={props.fillColor} style={props.codeTextStyle} />;
    }
    // Most people have no picture, and a chat shows many of them at once.
    if (isEmptySource(source)) {
      return <View style={[whole, globalStyles.center, { backgroundColor: fillColor }]}>{placeholder}</View>;
    }
    return (
      <MyImage
        source={source}
        aria-label={props['aria-label']}
        isFastImage={props.isFastImage}
        onLoadEnd={props.onLoadEnd}
        containerStyle={[whole, { backgroundColor: fillColor }]}
        style={whole}
        childrenError={placeholder}
      />
    );
  };
  return (
    <SquircleView
      width={size}
      height={size}
      borderWidth={borderWidth}
      borderColor={props.borderColor ?? '#00000040'}
      isCircle={props.rounded}
      style={props.style}
    >
      {draw()}
    </SquircleView>
  );
}
