import { normalize } from '@/core/ui/sizes';

/** On a tablet the controls stay together, in the middle of the bar. */
export const panelContent = { width: '100%', maxWidth: normalize(440), alignSelf: 'center' } as const;
