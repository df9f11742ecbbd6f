import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Spacing } from '@/core/ui/sizes';
import { MyTextXsGray } from '@/core/ui/text/textVariants';

/** A component in one of its states, under the name of the state. */
export const Example = ({ name, children }: { name: string; children: ReactNode }) => (
  <View style={{ paddingVertical: Spacing.xs }}>
    <MyTextXsGray style={{ paddingHorizontal: Spacing.md, marginBottom: Spacing.xxs }}>{name}</MyTextXsGray>
    {children}
  </View>
);
