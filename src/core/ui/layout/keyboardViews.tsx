/** The keyboard's own library moves the focused field into view. */
export { KeyboardAwareScrollView as AwareScrollView, KeyboardAvoidingView } from 'react-native-keyboard-controller';
