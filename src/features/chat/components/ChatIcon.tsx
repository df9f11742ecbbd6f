/*
 * Draws a Lucide icon for a name used in the chat feature. A table maps each name to an icon
 * component, and the component looks its name up there and fills in a default size and the theme's
 * text colour. Each icon comes from its own module, so importing this one doesn't pull in the
 * whole icon set.
 */
import BookUser from 'lucide-react-native/icons/book-user';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import Camera from 'lucide-react-native/icons/camera';
import Download from 'lucide-react-native/icons/download';
import File from 'lucide-react-native/icons/file';
import Folder from 'lucide-react-native/icons/folder';
import FolderOpen from 'lucide-react-native/icons/folder-open';
import Headset from 'lucide-react-native/icons/headset';
import IdCard from 'lucide-react-native/icons/id-card';
import Image from 'lucide-react-native/icons/image';
import Images from 'lucide-react-native/icons/images';
import Landmark from 'lucide-react-native/icons/landmark';
import Link from 'lucide-react-native/icons/link';
import MapPin from 'lucide-react-native/icons/map-pin';
import MapPinHouse from 'lucide-react-native/icons/map-pin-house';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import NotebookPen from 'lucide-react-native/icons/notebook-pen';
import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash-2';
import UserRound from 'lucide-react-native/icons/user-round';
import UsersRound from 'lucide-react-native/icons/users-round';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { ChatIconName } from '../constants/chatIconNames';

/**
 * The Record type demands an entry for every ChatIconName, which is why the lookup needs no
 * fallback. `File` here is the imported icon, not the global class, and its type stands for that
 * of all the icons.
 */
const icons: Record<ChatIconName, typeof File> = {
  friends: UserRound,
  chat: MessageCircle,
  memo: NotebookPen,
  folder: Folder,
  calendar: CalendarDays,
  support: Headset,
  openChat: MessagesSquare,
  group: UsersRound,
  photo: Image,
  file: File,
  link: Link,
  album: Images,
  camera: Camera,
  storage: FolderOpen,
  contact: BookUser,
  location: MapPin,
  businessCard: IdCard,
  address: MapPinHouse,
  account: Landmark,
  edit: Pencil,
  download: Download,
  delete: Trash2,
};

interface ChatIconProps {
  name: ChatIconName;
  size?: number;
  color?: string;
}

export function ChatIcon({ name, size = normalize(24), color }: ChatIconProps) {
  const theme = useTheme();
  // The capital letter matters: JSX would take a lower-case name for a built-in element.
  const Icon = icons[name];
  return <Icon size={size} color={color ?? theme.color.text[100]} />;
}
