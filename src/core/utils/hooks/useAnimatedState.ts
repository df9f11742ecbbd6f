import { useState } from 'react';
import { LayoutAnimation } from 'react-native';

interface Animation {
  duration: number;
  /** What is animated on views that appear or go. */
  creationProp: keyof typeof LayoutAnimation.Properties;
  type: keyof typeof LayoutAnimation.Types;
}

/** Setting the value animates the resulting layout change. */
export function useAnimatedState<S>(
  initial: S,
  { duration = 500, creationProp = 'opacity', type = 'easeInEaseOut' }: Partial<Animation> = {},
) {
  const [value, setValue] = useState(initial);
  const set = (next: S | ((previous: S) => S)) => {
    LayoutAnimation.configureNext(LayoutAnimation.create(duration, type, creationProp));
    setValue(next);
  };
  return [value, set] as const;
}
