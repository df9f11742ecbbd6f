import { Children, useState } from 'react';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ViewStyle } from 'react-native';
import { MyContainer } from '../layout/containers';

interface LazyPagerViewProps {
  /** Which child shows, counted from 0. */
  position: number;
  children?: ReactNode;
  /** Only the shown page is kept. */
  isForce?: boolean;
}

/** Shows one child at a time. A child is built when it is first shown, and keeps its state while others show. */
export function LazyPagerView({ position, children, isForce = false }: LazyPagerViewProps) {
  const [pages, setPages] = useState({ shown: position, built: [position] });
  if (pages.shown !== position) {
    const kept = isForce ? [] : pages.built.filter(index => index !== position);
    setPages({ shown: position, built: [...kept, position] });
  }
  return (
    <MyContainer>
      {Children.map(children, (page, index) => {
        if (!pages.built.includes(index)) return null;
        const isShown = index === position;
        return (
          <View
            key={index}
            aria-hidden={!isShown}
            importantForAccessibility={isShown ? 'auto' : 'no-hide-descendants'}
            pointerEvents={isShown ? 'auto' : 'none'}
            style={[StyleSheet.absoluteFill, isShown ? styles.shown : styles.hidden]}
          >
            {page}
          </View>
        );
      })}
    </MyContainer>
  );
}

const styles = StyleSheet.create({
  shown: { opacity: 1, zIndex: 1 },
  // In a browser, only what isn't visible is out of reach of the tab key.
  hidden: { opacity: 0, zIndex: 0, visibility: 'hidden' } as ViewStyle,
});
