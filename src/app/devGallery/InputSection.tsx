/*
 * Lays out headers, tab bars, search boxes and text fields in their variants. The inputs for text
 * and amounts take their value from outside, so `Field` and `Amount` each wrap one with a state of
 * its own and feed every change back into it. `Tabs` does the same for the tab bars, but with one
 * state for several bars.
 */
import MapPin from 'lucide-react-native/icons/map-pin';
import { useState } from 'react';
import { View } from 'react-native';
import { MyErrorMessageComponent } from '@/core/ui/buttons/MyErrorMessageComponent';
import { MyHeader, MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyNumberInput } from '@/core/ui/inputs/MyNumberInput';
import { MySearch } from '@/core/ui/inputs/MySearch';
import { LeftIconType, SearchType } from '@/core/ui/inputs/searchTypes';
import { TextInputView, type TextInputViewProps } from '@/core/ui/inputs/TextInputView';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTabTickView } from '@/core/ui/tabs/MyTabTickView';
import { MyTabView, type TabId } from '@/core/ui/tabs/MyTabView';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { getClientCurrencyDisplay } from '@/core/utils/number';
import { MapTabView } from '@/features/map/components/MapTabView';
import { Example } from './Example';

/**
 * Makes a controlled `TextInputView` usable without a parent that stores its text. The caller's
 * props are spread first, so the `value` and `onTextChanged` set after them win over any that the
 * caller passes.
 */
export function Field({ start = '', ...props }: TextInputViewProps & { start?: string }) {
  // `start` counts only on the first render; changing it later leaves the typed text alone.
  const [text, setText] = useState(start);
  return <TextInputView {...props} value={text} onTextChanged={setText} />;
}

/**
 * The currency code is used as the label, passed to the input, and turned into the prefix, so the
 * same amount can be compared between currencies.
 */
function Amount({ currency }: { currency: string }) {
  // The amount is kept as text, in the form in which `onTextChanged` hands it back.
  const [amount, setAmount] = useState('1234');
  return (
    <MyNumberInput
      label={currency}
      currency={currency}
      prefix={getClientCurrencyDisplay(currency)}
      value={amount}
      onTextChanged={setAmount}
      style={{ marginTop: Spacing.smd }}
    />
  );
}

/**
 * The ids count from 1: Photos is 1, Videos 2, Files 3 and Links 4. The index alone would have
 * started at 0.
 */
const folders = ['Photos', 'Videos', 'Files', 'Links'].map((name, type) => ({ type: type + 1, name }));

/**
 * The icons are elements made once and shared by both pill bars, which works because React
 * elements are never changed by rendering. The label doubles as the key, so two pills may not have
 * the same one.
 */
const pills = ['Our publications', 'Map'].map(label => ({
  key: label,
  label,
  iconActive: <MapPin size={normalize(20)} color="white" />,
  iconInactive: <MapPin size={normalize(20)} color="#858585" />,
}));

/**
 * The first three bars share `tab`, so a press on one moves the selection in the others too, which
 * shows the fixed, scrolling and ticked styles in the same state. The two pill bars aren't tied to
 * it.
 */
function Tabs() {
  // 2 is the id of Videos, not an index, so the bars open on their second tab.
  const [tab, setTab] = useState<TabId>(2);
  return (
    <Example name="Tabs">
      <MyTabView filterTags={folders} filterTag={tab} onTabPress={setTab} />
      <MyTabView
        filterTags={folders}
        filterTag={tab}
        onTabPress={setTab}
        isFixed={false}
        tabSpacing={Spacing.md}
        contentContainerStyle={{ paddingHorizontal: Spacing.sm }}
      />
      <View style={{ height: 12 }} />
      <MyTabTickView filterTags={folders} filterTag={tab} onTabPress={setTab} />
      <View style={{ alignItems: 'flex-start', gap: Spacing.xs, padding: Spacing.sm }}>
        <MapTabView tabs={pills} />
        <MapTabView tabs={pills} animatedChangeTab={false} />
      </View>
    </Example>
  );
}

/**
 * Two fields show limits that depend on their start text: the name begins with 3 of its 30
 * characters used, and the disabled one needs a start text to have anything to show.
 */
export const InputSection = () => (
  <>
    <Example name="Headers">
      <MyHeader title="A title that is much too long for it" rightText="Save" />
      <MyHeader
        title="A title that is much too long for it, and not shortened"
        needShortenTitle={false}
        rightText="Save and close"
      />
      <MyHeader title="Members" rightText="Save" disableRightComponent />
      <MyModalHeader title="Choose a folder" />
    </Example>
    <Tabs />
    <Example name="Search">
      <MySearch placeholder="Search friends" />
      <MySearch searchType={SearchType.HEADER} leftIcon={LeftIconType.typeBack} value="Seoul" isShowFilter isFiltered />
    </Example>
    <Example name="Fields">
      <Field
        label="Name"
        isNonMarginTop
        isRequired
        placeholder="What friends see"
        isShowCount
        maxLength={30}
        start="Ann"
      />
      <Field label="Password" passwordVisibility start="secret" />
      <Field label="Place" leftIcon={<MapPin size={normalize(20)} color="#858585" />} placeholder="Where it is" />
      <MyErrorMessageComponent errorMessage="This place is not known" />
      <Field label="Digits only" onlyNumber keyboardType="numeric" isShowDelete placeholder="0000" />
      <Field label="Not to be changed" isDisable start="Seoul" />
      <Field
        label="About"
        multiline
        placeholder="A few lines"
        warningComponent={<MyTextSm>Everybody sees it.</MyTextSm>}
      />
      <Amount currency="KRW" />
      <Amount currency="USD" />
    </Example>
  </>
);
