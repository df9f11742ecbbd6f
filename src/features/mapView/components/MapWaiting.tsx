/*
 * Fills a map's place with its ground colour and a spinner; `style` comes last, so a size meant
 * for the map can replace `flex`.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { Spinner } from '@/core/ui/modals/Spinner';

/** Where a map is about to appear. */
export const MapWaiting = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.ground, style]}>
    <Spinner />
  </View>
);

const styles = StyleSheet.create({ ground: { ...globalStyles.center, flex: 1, backgroundColor: '#F7F5EC' } });
