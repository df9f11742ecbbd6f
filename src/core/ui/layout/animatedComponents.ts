/** Kept apart from their plain forms, so that importing those doesn't add Reanimated to the start. */
import { TouchableOpacity } from '../buttons/touchables';
import { MyText } from '../text/MyText';
import { MyKeyboardAwareScrollView } from './MyKeyboardAwareScrollView';
import { withAnimated } from './withAnimated';

export const MyTextAnimated = withAnimated(MyText);
export const MyTouchableOpacityAnimated = withAnimated(TouchableOpacity);
export const MyKeyboardAwareAnimatedScrollView = withAnimated(MyKeyboardAwareScrollView);
