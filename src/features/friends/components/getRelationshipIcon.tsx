/*
 * Turns a stored relationship text into a small icon in the theme's colour, or into nothing if the
 * text is missing or empty.
 */
import BriefcaseBusiness from 'lucide-react-native/icons/briefcase-business';
import Building from 'lucide-react-native/icons/building';
import Heart from 'lucide-react-native/icons/heart';
import House from 'lucide-react-native/icons/house';
import Tag from 'lucide-react-native/icons/tag';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

/**
 * Holds single labels only. A joined text such as "FAMILY_COLLEAGUE" isn't a key, so it gets the
 * Tag icon.
 */
const ICONS = new Map([
  ['FAMILY', House],
  ['FRIEND', Heart],
  ['COLLEAGUE', BriefcaseBusiness],
  ['COMPANY', Building],
]);

/**
 * A component of its own, because useTheme is a hook and getRelationshipIcon may be called outside
 * a render.
 */
function RelationshipIcon({ icon: Icon }: { icon: typeof Tag }) {
  const { color } = useTheme();
  return <Icon size={normalize(14)} color={color.primary} />;
}

/** The icon of a friend's labels, which are joined by "_". Several labels share one icon. */
export const getRelationshipIcon = (relationship: string | null | undefined) =>
  relationship ? <RelationshipIcon icon={ICONS.get(relationship) ?? Tag} /> : null;
