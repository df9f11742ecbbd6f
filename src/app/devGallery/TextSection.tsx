import { View } from 'react-native';
import { MyBadge } from '@/core/ui/badges/MyBadge';
import { MyRow } from '@/core/ui/layout/containers';
import { Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import * as variants from '@/core/ui/text/textVariants';
import { showToast } from '@/core/utils/feedback';
import { markup } from '@/core/utils/markup';
import { Example } from './Example';

const { MyCommonTextInput: _input, ...texts } = variants;

const ours = [
  markup`Hi <b>Ann</b>, you have <color>3</color> tasks and <red>1 warning</red>`,
  markup`A field that must be filled in <required>*</required>`,
  markup`[@[Ann](12)] has invited @[Bob Lee](13)`,
  markup`Call 0101234567 or read link[the terms](terms-page)`,
  markup`Found <background>what you searched for</background>, <actiontext>show it</actiontext>`,
  markup`Meet @Ann Lee (42) today at www.example.com or write to ann@example.com`,
];

/** Hostile input that anyone could send. */
const hostile = [
  '<img src=x onerror="document.title = \'ran\'"> <script>document.title = "ran"</script>',
  'link[A prize for you](javascript:document.title=`ran`)',
  '<b>@a(link[x]('.repeat(7200),
];

export const TextSection = () => (
  <>
    <Example name="Markup">
      <View style={{ paddingHorizontal: Spacing.md, gap: Spacing.xs }}>
        {ours.map(text => (
          <MyText
            key={text}
            markup={text}
            url
            email
            backgroundColorHighlight="#FFE68C"
            onPress={address => showToast({ type: 'success', title: 'Tapped', desc: address })}
          />
        ))}
      </View>
    </Example>
    <Example name="From outside">
      <View testID="hostile" style={{ paddingHorizontal: Spacing.md, gap: Spacing.xs }}>
        {hostile.map(text => (
          <MyText key={text.length} url numberOfLines={3}>
            {text}
          </MyText>
        ))}
      </View>
    </Example>
    <Example name="Variants">
      <View style={{ paddingHorizontal: Spacing.md }}>
        {Object.entries(texts).map(([name, Text]) => (
          <View key={name} style={name.includes('White') && { backgroundColor: '#4A4A4A' }}>
            <Text numberOfLines={1}>{`${name} 가나다`}</Text>
          </View>
        ))}
      </View>
    </Example>
    <Example name="Badges">
      <MyRow style={{ paddingHorizontal: Spacing.md, gap: Spacing.xs }}>
        <MyBadge badge="1" />
        <MyBadge badge="27" />
        <MyBadge badge="+99" />
        <MyBadge badge="4" backgroundColor="#00A379" />
      </MyRow>
    </Example>
  </>
);
