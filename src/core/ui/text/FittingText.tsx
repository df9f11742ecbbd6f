import { MyText, type MyTextProps } from './MyText';

/** A text whose letters are smaller where the view around it has too little room. */
export const FittingText = (props: MyTextProps) => <MyText {...props} adjustsFontSizeToFit />;
