import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { makeActionText, plainText } from '@/core/utils/markup';
import { globalStyles } from '../globalStyles';
import { FontSizes } from '../sizes';
import { MyText } from './MyText';

interface Props {
  preTextComponent?: ReactNode;
  text?: string;
  fontSize?: number;
  onPress: () => void;
  style?: StyleProp<TextStyle>;
}

const ACTION: TextStyle = { ...globalStyles.fontWeightBold, textDecorationLine: 'underline' };

/** A pressable text with a pointing hand. */
export function WavingHandText({ preTextComponent, text, fontSize = FontSizes.sm, onPress, style }: Props) {
  return (
    <MyText autolink={false} accessibilityRole="button" onPress={onPress} style={style}>
      {preTextComponent}
      {text ? (
        <MyText markup={makeActionText(plainText(text))} textActionHighlightStyle={ACTION} style={{ fontSize }} />
      ) : null}
      {' 👈'}
    </MyText>
  );
}
