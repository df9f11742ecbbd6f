import { StyleSheet } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { ErrorImageDefault } from './ErrorImageDefault';
import { MyImage } from './MyImage';

/** A picture that fills the box which `style` gives it, so that a row has its height before the picture arrives. */
export const Thumbnail = ({ source, style }: { source: string | undefined; style: StyleProp<ViewStyle> }) => (
  <MyImage source={source} containerStyle={[styles.box, style]} childrenError={<ErrorImageDefault />} />
);

const styles = StyleSheet.create({
  box: { overflow: 'hidden', backgroundColor: '#0A0A0A14' },
});
