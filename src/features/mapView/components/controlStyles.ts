import { StyleSheet } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';

/** The controls lie on the map, which is light in every theme. */
export const controlStyles = StyleSheet.create({
  button: {
    ...globalStyles.center,
    ...globalStyles.shadow,
    width: normalize(40),
    height: normalize(40),
    borderRadius: normalize(20),
    backgroundColor: 'white',
  },
});
