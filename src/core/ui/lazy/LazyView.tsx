import { useImperativeHandle, useState } from 'react';
import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { MyContainer } from '../layout/containers';

export interface LazyViewHandle {
  setActive(): void;
}

interface LazyViewProps {
  isActive?: boolean;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<LazyViewHandle>;
}

/** Mounts its children when it first becomes active, and keeps them mounted. */
export function LazyView({ isActive = false, children, style, ref }: LazyViewProps) {
  const [isBuilt, setIsBuilt] = useState(isActive);
  if (isActive && !isBuilt) setIsBuilt(true);
  useImperativeHandle(ref, () => ({ setActive: () => setIsBuilt(true) }), []);
  return <MyContainer style={style}>{isBuilt && children}</MyContainer>;
}
