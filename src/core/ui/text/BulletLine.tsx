/*
 * Lays out bullet points as rows of a bullet and its text. `BulletText` splits a string at its
 * line breaks and strips a bullet already there, so "• a\nb" becomes the rows "a" and "b".
 */
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle } from 'react-native';
import { useReadingRow } from '../layout/useReadingRow';
import { Spacing } from '../sizes';
import { MyTextSm } from './textVariants';

interface BulletProps {
  children: string;
  style?: StyleProp<TextStyle>;
}

/** A bullet point with a hanging indent. */
export const BulletLine = ({ children, style }: BulletProps) => (
  <View style={[styles.line, useReadingRow()]}>
    <MyTextSm aria-hidden style={style}>
      •
    </MyTextSm>
    <MyTextSm style={[styles.text, style]}>{children}</MyTextSm>
  </View>
);

/** Renders each line of a text as a bullet point. */
export const BulletText = ({ children, style }: BulletProps) =>
  children.split('\n').map(line => (
    <BulletLine key={line} style={style}>
      {line.replace(/^\s*•\s*/, '')}
    </BulletLine>
  ));

/**
 * `flex` confines the text to the room beside the bullet, so wrapped lines don't run under it.
 */
const styles = StyleSheet.create({
  line: { gap: Spacing.xs },
  text: { flex: 1 },
});
