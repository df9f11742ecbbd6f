import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { globalStyles } from '../globalStyles';
import { MissingPicture } from '../pictures/placeholders';
import { normalize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';

interface ErrorImageProps {
  style?: StyleProp<ViewStyle>;
  errorImage?: ReactNode;
}

/** The tile in place of a picture that is missing. */
export function ErrorImageDefault({ style, errorImage }: ErrorImageProps) {
  const { color } = useTheme();
  return (
    <View
      style={[
        {
          ...globalStyles.center,
          flexGrow: 1,
          flexShrink: 1,
          width: '100%',
          height: '100%',
          borderRadius: normalize(2),
          padding: normalize(2),
          backgroundColor: color.interface[20],
        },
        style,
      ]}
    >
      {errorImage ?? <MissingPicture width="50%" height="50%" />}
    </View>
  );
}
