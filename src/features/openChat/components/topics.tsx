/*
 * Gives a topic its text, icon and colour, both for the rows of rooms and for the chips that
 * choose a topic. One table feeds both, so they can't drift apart. Rows look their topic up
 * through topicOf, while generateTopicList walks the table in order. It translates the names when
 * it is called, so a list that is kept over a change of language keeps its old texts.
 */
import BriefcaseBusiness from 'lucide-react-native/icons/briefcase-business';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import Heart from 'lucide-react-native/icons/heart';
import Landmark from 'lucide-react-native/icons/landmark';
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import MapPin from 'lucide-react-native/icons/map-pin';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import Palette from 'lucide-react-native/icons/palette';
import Shapes from 'lucide-react-native/icons/shapes';
import i18n, { type Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { normalize } from '@/core/ui/sizes';
import type { GroupTopicType } from '../constants/groupTopicType';

interface Topic {
  type: GroupTopicType;
  /**
   * A key and not the text itself; it is translated only where it is used.
   */
  text: TextKey;
  Icon: typeof Heart;
  color: string;
}

/**
 * Kept out of `offered`, so the lookup can't return it: a room whose topic is "ALL" would show as
 * "Other".
 */
const all: Topic = { type: 'ALL', text: 'title_open_chat_all_topic', Icon: LayoutGrid, color: '#8653F5' };
/**
 * Has a name of its own because it is both the last chip and the fallback of topicOf.
 */
const other: Topic = { type: 'OTHER', text: 'title_open_chat_topic_other', Icon: Shapes, color: '#6B7280' };

/**
 * The order here is the order of the chips: eight, or nine with "All" in front. A type that is
 * missing here, such as FANDOM, still gets an icon and a name, those of "Other".
 */
const offered: readonly Topic[] = [
  { type: 'LOVE', text: 'title_open_chat_topic_love', Icon: Heart, color: '#E5457A' },
  { type: 'BUSINESS', text: 'title_open_chat_topic_business', Icon: BriefcaseBusiness, color: '#A8661B' },
  { type: 'REGION', text: 'title_open_chat_topic_region', Icon: MapPin, color: '#00A379' },
  { type: 'COMMUNICATION', text: 'title_open_chat_topic_communication', Icon: MessageCircle, color: '#0095FF' },
  { type: 'HOBBY', text: 'title_open_chat_topic_hobby', Icon: Palette, color: '#FB8500' },
  { type: 'EDUCATION', text: 'title_open_chat_topic_education', Icon: GraduationCap, color: '#4F5BD5' },
  { type: 'POLITICS', text: 'title_open_chat_topic_politics', Icon: Landmark, color: '#0E7490' },
  other,
];

const topicOf = (type: string | null | undefined) => offered.find(topic => topic.type === type) ?? other;

/**
 * Takes the unscaled size and scales it here, so callers pass plain numbers: 14 for a row, 16 for
 * a chip.
 */
const iconOf = ({ Icon, color }: Topic, size: number) => <Icon size={normalize(size)} color={color} />;

/** The small icon for a row. Whatever isn't an offered topic shows as "Other". */
export const getTopicIcon = (topic: string | null | undefined) => iconOf(topicOf(topic), 14);

export const getTopicDisplayName = (topic: string | null | undefined, t: Translate) => t(topicOf(topic).text);

/** The chips of the offered topics, after one for "All" unless that is left out. */
export const generateTopicList = (leavesOutAll = false) =>
  (leavesOutAll ? offered : [all, ...offered]).map(topic => ({
    type: topic.type,
    name: i18n.t(topic.text),
    icon: iconOf(topic, 16),
  }));
