import { Children, use, useState } from 'react';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ViewStyle } from 'react-native';
import { MyContainer } from '../layout/containers';
import { PageInView } from '../useIsInFront';

interface LazyPagerViewProps {
  /** The index of the visible child. */
  position: number;
  children?: ReactNode;
  /** Unmounts every page but the visible one. */
  isForce?: boolean;
}

/** Shows one child at a time. A child mounts when it is first shown, and keeps its state while hidden. */
export function LazyPagerView({ position, children, isForce = false }: LazyPagerViewProps) {
  const isInView = use(PageInView);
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
            <PageInView value={isInView && isShown}>{page}</PageInView>
          </View>
        );
      })}
    </MyContainer>
  );
}

const styles = StyleSheet.create({
  shown: { opacity: 1, zIndex: 1 },
  // In a browser, `visibility: hidden` is needed to take a page out of the tab order.
  hidden: { opacity: 0, zIndex: 0, visibility: 'hidden' } as ViewStyle,
});
