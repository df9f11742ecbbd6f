import type { RefObject } from 'react';
import type { TextInput, TextInputProps } from 'react-native';

/** Has screen readers say with a field what is wrong with it. Gives the field's props. */
export const useProblem = (_input: RefObject<TextInput | null>, problem: string | undefined): TextInputProps => ({
  accessibilityHint: problem,
});
