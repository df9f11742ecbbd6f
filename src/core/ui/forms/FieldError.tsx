import { MyErrorMessageComponent } from '../buttons/MyErrorMessageComponent';

/** Under a field, while something is wrong with it. */
export const FieldError = ({ text }: { text?: string }) =>
  text ? <MyErrorMessageComponent errorMessage={text} /> : null;
