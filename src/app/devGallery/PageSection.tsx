/*
 * Lays out one scrollable page: a coloured band, a web view with fixed HTML, then twenty lines of
 * text to give it length. Scroll events go to the header hook, whose header is rendered beside the
 * scroll view, not inside it.
 */
import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { globalStyles } from '@/core/ui/globalStyles';
import { useHeaderAnimation } from '@/core/ui/headers/useHeaderAnimation';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyWebView } from '@/core/ui/web/MyWebView';

/** A header that turns solid as the page scrolls, over rendered HTML. */
export function PageSection() {
  // Take both from the same call, so that the header rendered below belongs to the scroll view
  // that feeds the handler.
  const { onScrollHandler, renderHeader } = useHeaderAnimation();
  // The script in the sample HTML would replace the notice with "ran", so its execution would be
  // visible.
  return (
    <View style={globalStyles.fill}>
      <Animated.ScrollView onScroll={onScrollHandler} scrollEventThrottle={16}>
        <View style={{ height: normalize(220), backgroundColor: '#CEEBFE' }} />
        <View style={{ height: normalize(160), margin: Spacing.md }}>
          <MyWebView
            title="Notice"
            source={{
              html: "<h3>Notice</h3><p>Written as <b>HTML</b>, drawn without scripts.</p><script>document.body.textContent = 'ran'</script>",
            }}
          />
        </View>
        {Array.from({ length: 20 }, (_, line) => `Line ${line + 1}`).map(line => (
          <MyText key={line} style={{ padding: Spacing.md }}>
            {line}
          </MyText>
        ))}
      </Animated.ScrollView>
      {renderHeader({ title: 'Profile', rightText: 'Edit', showGradient: true })}
    </View>
  );
}
