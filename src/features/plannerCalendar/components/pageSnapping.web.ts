import type { ScrollViewProps, ViewStyle } from 'react-native';

/** The pages are the places to snap to. `pagingEnabled` would snap to wrappers of its own, which all lie at the start. */
export const pageSnapping: ScrollViewProps = { style: { scrollSnapType: 'x mandatory' } as ViewStyle };
