/*
 * Shows one long form in either of two bodies, picked by tabs, so that the two can be compared.
 * The id of the chosen tab is the only state here, and it doubles as the key by which the body
 * component is looked up.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { MySaveBottomButton } from '@/core/ui/buttons/bottomButtons';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyKeyboardAvoidingView } from '@/core/ui/layout/formBodies';
import { MyKeyboardAwareScrollView } from '@/core/ui/layout/MyKeyboardAwareScrollView';
import { Spacing } from '@/core/ui/sizes';
import { MyTabTickView } from '@/core/ui/tabs/MyTabTickView';
import type { TabId } from '@/core/ui/tabs/MyTabView';
import { tell } from './Example';
import { Field } from './InputSection';

const bodies = { 'Button below': MyKeyboardAwareScrollView, 'Button in view': MyKeyboardAvoidingView };
/**
 * The keys of bodies serve as both id and caption, so a new body gets its tab by being added
 * there.
 */
const tabs = Object.keys(bodies).map(name => ({ type: name, name }));
const labels = Array.from({ length: 14 }, (_, index) => `Field ${index + 1}`);

/** The two bodies of a form that is longer than the screen. */
export function BodySection() {
  const [kind, setKind] = useState<TabId>('Button below');
  // The cast holds while tab ids come from the keys of bodies. Another tab means another component
  // type, so React mounts the fields anew.
  const Body = bodies[kind as keyof typeof bodies];
  return (
    <View style={globalStyles.fill}>
      <MyTabTickView filterTags={tabs} filterTag={kind} onTabPress={setKind} style={{ marginVertical: Spacing.sm }} />
      <Body bottomComponent={<MySaveBottomButton onPress={() => tell('saved')} />}>
        {labels.map((label, index) => (
          <Field key={label} label={label} isNonMarginTop={index === 0} isShowClearAll={false} />
        ))}
        <View style={{ height: Spacing.md }} />
      </Body>
    </View>
  );
}
