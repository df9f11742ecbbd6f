import type { ComponentProps } from 'react';
import { useEffect } from 'react';
import { useStore } from 'zustand';
import type { AlphabetFastScroll } from '@/core/ui/lists/AlphabetFastScroll';
import { laterCode } from '@/core/utils/laterCode';

// With it come gestures and animations, which the friends tab would otherwise load at the start.
const code = laterCode(async () => (await import('@/core/ui/lists/AlphabetFastScroll')).AlphabetFastScroll);

/** The bar of letters, once its code is there. */
export function LetterBar(props: ComponentProps<typeof AlphabetFastScroll>) {
  const Bar = useStore(code.state).value;
  useEffect(() => void code.load().catch(() => console.debug('CheckCode: no letters')), []);
  return Bar ? <Bar {...props} /> : null;
}
