import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { ImageSource } from '@/core/ui/images/pictureSource';

/** What a press on a person's picture does: nothing, if they have none of their own. */
export const showPicture = (picture: ImageSource | undefined) =>
  picture && typeof picture === 'string'
    ? () => navigate(ScreenConstant.MY_PREVIEWER_IMAGE, { images: [picture], canZoom: true })
    : undefined;
