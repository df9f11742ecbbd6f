import { useEffect, useState } from 'react';
import { interactions } from '@/core/platform/interactions';

/** False until the animations that brought the screen are over: what is read later can't make them stutter. */
export function useAfterInteractions(): boolean {
  const [isOver, setIsOver] = useState(false);
  useEffect(() => interactions.runAfter(() => setIsOver(true)), []);
  return isOver;
}
