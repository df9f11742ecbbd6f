/*
 * Shows a still picture of a map, sized to the space it gets. The layout gives the size, the size
 * starts `takePicture`, and its result fills the view; until then the plain ground colour shows.
 */
import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { isOnMap, type Size } from './geometry';
import { takePicture } from './takePicture';
import type { MapPictureProps } from './types';

export function BrowserPicture({ latitude, longitude, zoom, language, style }: MapPictureProps) {
  const [size, setSize] = useState<Size>();
  const [uri, setUri] = useState<string>();
  const { width = 0, height = 0 } = size ?? {};

  useEffect(() => {
    // Before the first layout both sizes are 0, so nothing is requested.
    if (!(width > 0 && height > 0) || !isOnMap({ latitude, longitude })) return undefined;
    let isWanted = true;
    // Rounded up so that the picture covers the view: 120.4 becomes 121.
    const wanted = { latitude, longitude, zoom, language, width: Math.ceil(width), height: Math.ceil(height) };
    void takePicture(wanted).then(address => isWanted && setUri(address));
    // A picture that arrives after the inputs changed must not replace the newer one.
    return () => {
      isWanted = false;
    };
  }, [latitude, longitude, zoom, language, width, height]);

  return (
    <View style={[styles.ground, style]} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      {uri && <Image source={{ uri }} style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({ ground: { overflow: 'hidden', backgroundColor: '#F7F5EC' } });
