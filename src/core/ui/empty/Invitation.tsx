import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { MyPrimaryButton } from '../buttons/MyPrimaryButton';
import { MyContainerCenter } from '../layout/containers';
import { normalize, Spacing } from '../sizes';
import { MyTextMedium } from '../text/textVariants';

interface InvitationProps {
  text: string;
  button?: string;
  onPress?: () => void;
  /** The picture. */
  children: ReactNode;
}

/** An empty state with a picture, a text and, where something can be done, a call-to-action button. */
export const Invitation = ({ text, button, onPress, children }: InvitationProps) => (
  <MyContainerCenter style={styles.page}>
    {children}
    <MyTextMedium style={styles.text}>{text}</MyTextMedium>
    {!!button && <MyPrimaryButton title={button} style={styles.button} onPress={onPress} />}
  </MyContainerCenter>
);

const styles = StyleSheet.create({
  page: { gap: Spacing.xsl, padding: Spacing.xsl },
  text: { textAlign: 'center' },
  button: { width: normalize(200) },
});
