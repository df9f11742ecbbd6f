import { StyleSheet } from 'react-native';
import type { StyleProp, TextStyle } from 'react-native';
import { globalStyles } from '../globalStyles';
import type { Palette } from '../theme/theme';
import type { MarkupType } from './markupRules';

/** Style overrides for the pieces. */
export interface PieceLooks {
  linkStyle?: StyleProp<TextStyle>;
  colorHighlight?: string;
  backgroundColorHighlight?: string;
  /** Colour of people tagged in comments. */
  mentionHighlight?: string;
  highlightStyle?: StyleProp<TextStyle>;
  textActionHighlightStyle?: StyleProp<TextStyle>;
}

/** The font, colour and background of each piece type. The size is inherited. */
export function pieceStyles(
  color: Palette,
  looks: PieceLooks,
): Record<MarkupType | 'url' | 'email', StyleProp<TextStyle>> {
  const { fontWeightBold, fontWeightDefault } = globalStyles;
  const highlightColor = looks.colorHighlight ?? color.text[100];
  const highlight: StyleProp<TextStyle> = looks.highlightStyle ?? [fontWeightBold, { color: highlightColor }];
  const link: StyleProp<TextStyle> = looks.linkStyle ?? [fontWeightDefault, { color: '#0E7AFE' }];
  return {
    url: link,
    email: link,
    Name: highlight,
    Color: highlight,
    Tag: highlight,
    Red: { color: color.accents.primary },
    Required: [fontWeightBold, { color: color.accents.primary }],
    UserChatHistory: highlight,
    User: highlight,
    LocalPhone: { color: StyleSheet.flatten<TextStyle>(highlight).color ?? color.text[60] },
    CustomLink: [fontWeightBold, { color: color.secondary }],
    MessageHighlight: { color: highlightColor, backgroundColor: looks.backgroundColorHighlight ?? color.text[0] },
    TextAction: looks.textActionHighlightStyle ?? [fontWeightBold, { color: highlightColor }],
    CustomUser: [fontWeightBold, looks.mentionHighlight ? { color: looks.mentionHighlight } : undefined],
  };
}
