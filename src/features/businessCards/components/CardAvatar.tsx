import IdCard from 'lucide-react-native/icons/id-card';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getThumbnailUrl } from '@/core/utils/files/mediaUrls';

interface CardAvatarProps {
  source: string | null | undefined;
  /** In design points, as is the drawing that stands in for a missing picture. */
  size: number;
  drawingSize: number;
}

/** The picture of a business. */
export function CardAvatar({ source, size, drawingSize }: CardAvatarProps) {
  const { color } = useTheme();
  return (
    <MyAvatar
      source={getThumbnailUrl(source)}
      size={normalize(size)}
      fillColor={color.primaryLight}
      defaultAvatar={<IdCard size={normalize(drawingSize)} color={color.primary} />}
      defaultAvatarSize={normalize(drawingSize)}
    />
  );
}
