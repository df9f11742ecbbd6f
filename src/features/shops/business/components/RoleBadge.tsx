/*
 * Maps a role to a coloured disc with an icon, scaled from a single `size`. `RoleBadge` picks the
 * colour and icon and `Disc` draws the circle. `getRoleModelList` builds on both, pairing each
 * role id with its name and a larger badge, and makes a new list on each call.
 */
import Crown from 'lucide-react-native/icons/crown';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import User from 'lucide-react-native/icons/user';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { RoleType } from '../constants/roles';
import { getRoleName } from '../functions/roles';

/**
 * A radius of half the side makes the square a circle: a size of 16 gives a radius of 8.
 */
const Disc = ({ size, color, children }: { size: number; color: string; children: ReactNode }) => (
  <View style={[styles.disc, { width: size, height: size, borderRadius: size / 2, backgroundColor: color }]}>
    {children}
  </View>
);

/** The sign of somebody's role, for the corner of an avatar. Customers have none. */
export function RoleBadge({ role, size = normalize(16) }: { role?: number | null; size?: number }) {
  const { color } = useTheme();
  // The icon keeps the same proportion at any size: 16 gives 9.92, which leaves a coloured rim
  // around it.
  const icon = { size: size * 0.62, color: color.text[0], strokeWidth: 2.5 };
  switch (role) {
    case RoleType.OWNER:
      return (
        <Disc size={size} color={color.accents.secondaryTertiary}>
          <Crown {...icon} />
        </Disc>
      );
    // Both roles fall through to the same badge, so it can't tell them apart.
    case RoleType.ADMIN:
    case RoleType.TOVIK_SUPPORT:
      return (
        <Disc size={size} color={color.secondary}>
          <ShieldCheck {...icon} />
        </Disc>
      );
    case RoleType.STAFF:
      return (
        <Disc size={size} color={color.secondaryGreen}>
          <User {...icon} />
        </Disc>
      );
    // Also covers a null or missing role, so callers can pass what they have without checking
    // first.
    default:
      return null;
  }
}

/** The roles that an owner can give. */
export const getRoleModelList = () =>
  [RoleType.OWNER, RoleType.ADMIN, RoleType.STAFF].map(id => ({
    id,
    name: getRoleName(id),
    icon: <RoleBadge role={id} size={normalize(20)} />,
  }));

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center' },
});
