import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import type { MarkupText } from '@/core/i18n/format';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { globalStyles } from '@/core/ui/globalStyles';
import { useReadingRow } from '@/core/ui/layout/useReadingRow';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { openChatSupport } from '@/core/utils/actions/links';

interface PolicyProps {
  /** May hold links made by `makeTextLink`; one without an address leads to the customer support. */
  title: MarkupText;
  style?: StyleProp<ViewStyle>;
  highlightStyle?: StyleProp<TextStyle>;
}

/** What somebody agrees to by going on. */
export function PolicyComponent({ title, style, highlightStyle }: PolicyProps) {
  const { color } = useTheme();
  const colored = { color: color.secondary };
  return (
    <View style={[useReadingRow(), { gap: Spacing.xs, padding: Spacing.md }, style]}>
      <ShieldCheck size={normalize(18)} color={color.secondary} />
      <MyTextXs
        markup={title}
        highlightStyle={highlightStyle ?? [globalStyles.fontWeightDefault, colored]}
        textActionHighlightStyle={[globalStyles.fontWeightBold, colored, { textDecorationLine: 'underline' }]}
        onPress={(url, { parts }) => {
          if (url) navigate(ScreenConstant.WEBVIEW, { title: parts?.[1], url });
          else void openChatSupport();
        }}
        style={{ flex: 1 }}
      />
    </View>
  );
}
