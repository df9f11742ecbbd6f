import { MyErrorMessageComponent } from '../buttons/MyErrorMessageComponent';

/** A field's error message; renders nothing without one. */
export const FieldError = ({ text }: { text?: string }) =>
  text ? <MyErrorMessageComponent errorMessage={text} /> : null;
