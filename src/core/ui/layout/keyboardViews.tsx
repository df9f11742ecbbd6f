/** These components keep the focused field above the keyboard. */
export { KeyboardAwareScrollView as AwareScrollView, KeyboardAvoidingView } from 'react-native-keyboard-controller';
