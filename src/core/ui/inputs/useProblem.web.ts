import { useLayoutEffect, type RefObject } from 'react';
import type { TextInput, TextInputProps } from 'react-native';

const DESCRIPTION = 'aria-description';

export function useProblem(input: RefObject<TextInput | null>, problem: string | undefined): TextInputProps {
  useLayoutEffect(() => {
    // As a prop it would be dropped.
    const field = input.current as unknown as HTMLElement;
    if (problem) field.setAttribute(DESCRIPTION, problem);
    else field.removeAttribute(DESCRIPTION);
  }, [input, problem]);
  return { 'aria-invalid': problem ? true : undefined } as TextInputProps;
}
