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

function AvatarPlaceholder(props: MyAvatarProps & { size: number; fillColor: string; defaultAvatarSize: number }) {
  const { defaultAvatar, defaultAvatarSize, rounded, size, fillColor } = props;
  if (defaultAvatar) {
    const own = { width: defaultAvatarSize, height: defaultAvatarSize };
    return cloneElement(defaultAvatar, { ...own, style: own });
  }
  if (rounded) return <DefaultAvatar width={size} height={size} fill={fillColor} />;
  return (
    <View style={[whole, globalStyles.center, { backgroundColor: fillColor }]}>
      <DefaultAvatar width={defaultAvatarSize} height={defaultAvatarSize} />
    </View>
  );
}

/** The picture of a person or a business. */
export function MyAvatar(props: MyAvatarProps) {
  const { source, size = SIZE, borderWidth = 1, fillColor = '#E6E6E6' } = props;
  const defaultAvatarSize = props.defaultAvatarSize ?? size - 2 * borderWidth;
  return (
    <SquircleView
      width={size}
      height={size}
      borderWidth={borderWidth}
      borderColor={props.borderColor ?? '#00000040'}
      isCircle={props.rounded}
      style={props.style}
    >
      {props.isShowCode ? (
        <AvatarCode
          text={typeof source === 'string' ? source : ''}
          fill={props.fillColor}
          style={props.codeTextStyle}
        />
      ) : (
        <MyImage
          source={source}
          aria-label={props['aria-label']}
          isFastImage={props.isFastImage}
          onLoadEnd={props.onLoadEnd}
          containerStyle={[whole, { backgroundColor: fillColor }]}
          style={isEmptySource(source) ? undefined : whole}
          childrenError={
            <AvatarPlaceholder {...props} size={size} fillColor={fillColor} defaultAvatarSize={defaultAvatarSize} />
          }
        />
      )}
    </SquircleView>
  );
}
