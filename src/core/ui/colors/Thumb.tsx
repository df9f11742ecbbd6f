import { StyleSheet, View } from 'react-native';
import { normalize } from '../sizes';

export const THUMB = normalize(24);

/** The selection marker, centred on `x` and `y`. */
export const Thumb = ({ x, y }: { x: number; y: number }) => (
  <View pointerEvents="none" style={[styles.thumb, { left: x - THUMB / 2, top: y - THUMB / 2 }]} />
);

const styles = StyleSheet.create({
  // A light ring within a dark one can be seen on every colour.
  thumb: {
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    borderWidth: normalize(3),
    borderColor: 'white',
    boxShadow: '0 0 0 1px rgba(0,0,0,0.4), inset 0 0 0 1px rgba(0,0,0,0.4)',
  },
});
