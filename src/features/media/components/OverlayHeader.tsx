import { useIsFocused } from '@react-navigation/core';
import { StatusBar, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MyHeader, type MyHeaderProps } from '@/core/ui/headers/MyHeader';

interface OverlayHeaderProps extends MyHeaderProps {
  bandColor?: string;
}

/** The header of a dark screen. It lies over the content and reaches under the status bar. */
export function OverlayHeader({ bandColor = 'rgba(40,40,40,0.6)', ...props }: OverlayHeaderProps) {
  const { top } = useSafeAreaInsets();
  const isFocused = useIsFocused();
  return (
    <View style={[styles.band, { paddingTop: top, backgroundColor: bandColor }]}>
      {isFocused && <StatusBar barStyle="light-content" />}
      <MyHeader
        hideLine
        showTitleIcon={false}
        backColor="white"
        titleTextStyle={styles.light}
        rightTextStyle={styles.light}
        // An empty heading would be announced as one.
        titleCustomComponent={props.title ? undefined : <View />}
        {...props}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  band: { position: 'absolute', top: 0, start: 0, end: 0, zIndex: 1 },
  light: { color: 'white' },
});
