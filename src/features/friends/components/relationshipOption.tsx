import BriefcaseBusiness from 'lucide-react-native/icons/briefcase-business';
import Building from 'lucide-react-native/icons/building';
import Heart from 'lucide-react-native/icons/heart';
import House from 'lucide-react-native/icons/house';
import Tag from 'lucide-react-native/icons/tag';
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { RELATIONSHIP_TYPES } from '../constants/relationshipTypes';

function LabelIcon({ icon: Icon, size }: { icon: typeof Tag; size: number }) {
  const { color } = useTheme();
  return <Icon size={normalize(size)} color={color.primary} />;
}

const icons = {
  [RELATIONSHIP_TYPES.FRIEND]: Heart,
  [RELATIONSHIP_TYPES.FAMILY]: House,
  [RELATIONSHIP_TYPES.COLLEAGUE]: BriefcaseBusiness,
  [RELATIONSHIP_TYPES.COMPANY]: Building,
};

const option = (id: keyof typeof icons, key: TextKey) => ({
  id,
  /** In the language of the moment. */
  get name() {
    return i18n.t(key);
  },
  icon: <LabelIcon icon={icons[id]} size={20} />,
});

/** The labels that the person can give a friend, as the entries of a sheet. */
export const relationshipOption = [
  option(RELATIONSHIP_TYPES.FRIEND, 'title_profile_relationship_friend'),
  option(RELATIONSHIP_TYPES.FAMILY, 'title_profile_relationship_home'),
  option(RELATIONSHIP_TYPES.COLLEAGUE, 'title_profile_relationship_colleague'),
  option(RELATIONSHIP_TYPES.COMPANY, 'title_profile_relationship_company'),
];

const iconsByLabels = new Map<string, typeof Tag>(Object.entries(icons));

/** The icon of a friend's labels, which are joined by "_". Several labels share one icon. */
export const getRelationshipIcon = (relationship: string | null | undefined, size = 14) =>
  relationship ? <LabelIcon icon={iconsByLabels.get(relationship) ?? Tag} size={size} /> : null;
