import Crown from 'lucide-react-native/icons/crown';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { GroupMemberRole } from '../constants/groupTypes';

/** The badge beside an owner's or admin's name; undefined for other members. */
export function getMemberRoleIcon(role: string | null | undefined, width = 14) {
  if (role === GroupMemberRole.OWNER) return <Crown size={width} color="#E0A100" fill="#FFD54A" />;
  if (role === GroupMemberRole.ADMIN) return <ShieldCheck size={width} color="#3B82C4" />;
  return undefined;
}
