import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { makeActionText } from '@/core/utils/markup';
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

/** One running text that can be pressed as a whole, with a hand that points at it. */
export function WavingHandText({ preTextComponent, text, fontSize = FontSizes.sm, onPress, style }: Props) {
  return (
    <MyText autolink={false} accessibilityRole="button" onPress={onPress} style={style}>
      {preTextComponent}
      {text ? (
        <MyText textActionHighlightStyle={ACTION} style={{ fontSize }} onPress={onPress}>
          {makeActionText(text)}
        </MyText>
      ) : null}
      {' 👈'}
    </MyText>
  );
}
