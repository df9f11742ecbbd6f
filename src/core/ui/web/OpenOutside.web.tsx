/*
 * Renders a row that names the page's host and opens its full address. It renders nothing for an
 * address that can't be parsed or that shares the origin of `SOCIAL_URL`.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import { SOCIAL_URL } from '@/core/network/endpoints';
import { links } from '@/core/platform/links';
import { MyTouchableOpacity } from '../buttons/touchables';
import { InputHeight, normalize, Spacing } from '../sizes';
import { MyTextSmGray } from '../text/textVariants';
import { useTheme } from '../theme/ThemeProvider';

/** A link to open the page in a new tab. Many sites refuse to be framed, and a browser doesn't report that. */
export function OpenOutside({ address }: { address: string }) {
  const { color } = useTheme();
  // `new URL` throws on such an address, which would break the rendering.
  if (!URL.canParse(address)) return null;
  const { origin, host } = new URL(address);
  // Origins include scheme and port, so the same host on another port still gets the link.
  if (origin === new URL(SOCIAL_URL).origin) return null;
  return (
    <MyTouchableOpacity
      role="link"
      onPress={() => void links.open(address)}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: 'center',
        gap: Spacing.xs,
        minHeight: InputHeight,
        borderTopWidth: normalize(1),
        borderColor: color.interface[30],
      }}
    >
      <MyTextSmGray numberOfLines={1}>{host}</MyTextSmGray>
      <ExternalLink size={normalize(16)} color={color.text[60]} />
    </MyTouchableOpacity>
  );
}
